/*
 * Attaches two static handlers to a recorder and takes them off again. Errors are logged as errors
 * and a refusal as mere information, while a granted permission leaves no entry.
 */
namespace Ashmere.Combat;

using Korvane.Sdk.Logging;

/// <summary>Writes down what goes wrong with a recording, and why there may be none.</summary>
internal static class ScreenRecordLog
{
    private static readonly ILog s_log = LogManager.GetLogger<IScreenRecordController>();

    public static void Follow(IScreenRecordController recorder)
    {
        recorder.ScreenRecordingErrorEvent += OnError;
        recorder.PermissionGrantedEvent += OnPermission;
    }

    public static void Leave(IScreenRecordController recorder)
    {
        // Removes one subscription, so each Follow needs a Leave of its own.
        recorder.ScreenRecordingErrorEvent -= OnError;
        recorder.PermissionGrantedEvent -= OnPermission;
    }

    private static void OnError(string error) => s_log.Error(() => $"Screen recording error {error}");

    private static void OnPermission(bool isGranted)
    {
        if (!isGranted)
            s_log.Info(() => "Screen recording permissions were not granted by user");
    }
}
