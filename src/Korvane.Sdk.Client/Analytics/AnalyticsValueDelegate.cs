namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

public delegate void AnalyticsValueDelegate(AnalyticsResponseStatus responseStatus, AnalyticsValueType valueType, int value);
