/*
 * Carries the error's text, which ScreenRecordLog writes down.
 */
namespace Ashmere.Combat;

public delegate void ScreenRecordingError(string error);
