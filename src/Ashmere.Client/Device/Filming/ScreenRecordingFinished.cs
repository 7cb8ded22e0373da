/*
 * Takes no arguments; the film's path stands in the recorder's VideoPath.
 */
namespace Ashmere.Combat;

public delegate void ScreenRecordingFinished();
