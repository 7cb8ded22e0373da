namespace Korvane.Engine;

/// <summary>The objects of a rig as they were found below a certain one, and how they stood before any clip moved them.</summary>
internal sealed class BoundRig
{
    private readonly Transform?[] _targets;
    private readonly IFades?[] _fades;

    public BoundRig(Rig rig, SceneObject root)
    {
        _targets = rig.Bind(root);
        _fades = [.. _targets.Select(t => t?.Owner.Get<IFades>())];
        Rest = NewPose();
        for (var i = 0; i < _targets.Length; i++)
        {
            if (_targets[i] is { } target)
                Rest[i] = PoseSlot.Rest(target, _fades[i]);
        }
    }

    public Pose Rest { get; }

    public Pose NewPose() => new(_targets.Length);

    public void Apply(Pose pose)
    {
        for (var i = 0; i < _targets.Length; i++)
        {
            if (_targets[i] is { Owner.Destroyed: false } target)
                pose[i].Apply(target, _fades[i]);
        }
    }
}
