export type BackgroundTasks = {
  /** Whether the system goes on sending positions to that task, with or without a screen. */
  isRunning(name: string): Promise<boolean>
}
