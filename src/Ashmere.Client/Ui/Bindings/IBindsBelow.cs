namespace Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>A binding that makes, or chooses, what the bindings below it show. Nobody else binds them.</summary>
public interface IBindsBelow;
