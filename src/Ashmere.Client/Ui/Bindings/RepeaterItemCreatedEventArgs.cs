namespace Korvane.Sdk.UX.Mvi;

/// <summary>What a view model is told of an object that a repeater made.</summary>
public sealed class RepeaterItemCreatedEventArgs(SceneObject sceneObject, object? data, int index)
{
    public SceneObject SceneObject { get; set; } = sceneObject;
    public object? Data { get; set; } = data;
    public int Index { get; set; } = index;
}
