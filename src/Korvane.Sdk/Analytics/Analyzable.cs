namespace Korvane.Sdk.Analytics.Model;

/// <inheritdoc/>
public abstract class Analyzable<T>(T actual) : Analyzable<T, T>(actual);
