namespace TobHelper;

/// <summary>From here on, the log also contains faults in tasks that nothing awaits. All others are logged anyway.</summary>
public sealed class FirebaseIntegration : IIntegration
{
    protected override Task<bool> OnStart()
    {
        TobLogger.LogAlways("Starting Firebase integration...");
        TaskScheduler.UnobservedTaskException -= Report; // several games may start in one program
        TaskScheduler.UnobservedTaskException += Report;
        TobLogger.LogAlways("Firebase integration finished successfully");
        return Task.FromResult(true);
    }

    private static void Report(object sender, UnobservedTaskExceptionEventArgs args) =>
        Log.Error("Work that nobody waited for failed.", args.Exception);
}
