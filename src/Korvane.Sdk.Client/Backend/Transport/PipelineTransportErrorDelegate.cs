/*
 * Takes a transport's failure as text; `Setup` receives it beside the data callback.
 */
namespace Korvane.Sdk.ModelFramework;

public delegate void PipelineTransportErrorDelegate(string error);
