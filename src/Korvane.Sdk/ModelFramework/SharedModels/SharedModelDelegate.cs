namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>Hears a shared model arrive; <paramref name="model"/> is null for an empty snapshot.</summary>
public delegate void SharedModelDelegate(Guid id, SharedModel? model);
