/*
 * Signals that recording began; the fake recorder raises it inside StartRecord.
 */
namespace Ashmere.Combat;

public delegate void ScreenRecordingStarted();
