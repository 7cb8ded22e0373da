/*
 * Copies effect templates into the scene and keeps the set of those it may end. The public methods
 * differ in where the copy goes: onto an object, to a point, after something that moves or onto a
 * canvas. They all pass through Register, which sees to the copy's EffectController and puts it in
 * the set. That controller counts the time and calls DestroyEffect when its Duration is over. Its
 * OnDestroy calls RemoveEffect, so the set doesn't hold on to effects that ended with their
 * parent.
 */
namespace Korvane.Sdk.UX.Effect;

using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>Plays effects by name and ends them in time.</summary>
public sealed partial class EffectManager : AssetHolder<EffectManager>
{
    private readonly HashSet<EffectController> _activeEffects = [];
    private SceneObject? _effectContainer;

    public EffectData[] Effects { get; set; } = [];

    /// <summary>Holds the effects that stand in no other object.</summary>
    public Transform EffectContainer =>
        (_effectContainer.Alive() ?? (_effectContainer = World.Current.ActiveScene.Add(nameof(EffectContainer)))).Transform;

    /// <summary>
    /// The first of several with the same name wins, and case matters.
    /// </summary>
    public EffectData? GetData(string etype) => Array.Find(Effects, effect => effect.EType == etype);

    public SceneObject? GetTemplate(string etype) => GetData(etype)?.Data;

    /// <summary>Plays an effect for an object, placed as its data says.</summary>
    public EffectController? PlayEffect(string et, Transform effectTransform, bool isOptional = false)
    {
        if (GetData(et) is { } data)
            return CreateEffect(et, data, effectTransform);
        if (!isOptional)
            World.Current.Log.Error("Required effect not defined: " + et);
        return null;
    }

    /// <summary>Null when there is no such effect, as with all that follow.</summary>
    public EffectController? PlayEffect(string et, Vector3 position, float duration)
    {
        var effect = CreateEffect(et, duration, EffectContainer);
        if (effect != null)
            effect.Transform.Position = position;
        return effect;
    }

    public EffectController? AttachEffect(string et, Transform toMe, float duration, Vector3 offset = default)
    {
        var effect = CreateEffect(et, duration, toMe);
        if (effect != null)
            effect.Transform.LocalPosition = offset;
        return effect;
    }

    /// <summary>The effect keeps its own size and turn, and outlives what it follows.</summary>
    public EffectController? FollowEffect(string et, SceneObject followThis, float duration, Vector3 offset = default)
    {
        var effect = CreateEffect(et, duration, EffectContainer);
        if (effect == null)
            return null;
        (effect.FollowThis, effect.Offset) = (followThis, offset);
        // Only a start: in OnFrame the controller sets the position to that of FollowThis plus
        // Offset. Once FollowThis is gone, the effect stays where it was last.
        effect.Transform.LocalPosition = Vector3.Zero;
        return effect;
    }

    /// <summary>Plays an effect on a canvas, where a point of the world shows now.</summary>
    public EffectController? HudEffect(string et, Vector3 position, Camera cam, Transform canvasParent, float duration)
    {
        if (CreateEffect(et) is not { } effect)
            return null;
        effect.Duration = duration;
        var seen = cam.WorldToViewport(position);
        // The parent comes before the position, as a local position is relative to it. For a point
        // seen at (0.25, 0.5), both anchors go to (0.25, 0.5) with no offset from there.
        effect.Transform.Parent = canvasParent;
        effect.Transform.LocalPosition = seen;
        // It stays at this share of the canvas, whatever size that has.
        if (effect.Transform is UiRect rect)
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (new Vector2(seen.X, seen.Y), new Vector2(seen.X, seen.Y), Vector2.Zero);
        return effect;
    }

    public EffectController CreateEffect(string name, EffectData data, Transform transform)
    {
        // Without AttachToParent the copy gets no parent, and the object only lends its place and
        // turn at this moment. The name just labels the copy; the template comes from the data.
        var effect = Register(World.Current.Copy(data.Data, data.AttachToParent ? transform : null), name);
        effect.Duration = data.Duration;
        var turn = Angles.ToRotation(data.RotationOffset);
        if (data.AttachToParent)
        {
            if (data.UsePosition)
                effect.Transform.LocalPosition = data.PositionOffset;
            if (data.UseRotation)
                effect.Transform.LocalRotation = turn;
            return effect;
        }

        // Unlike the attached case, the offset runs along the world's axes: (0, 1, 0) moves the
        // effect along the world's Y even when the object lies on its side. The turn below does
        // build on the object's own.
        if (data.UsePosition)
            effect.Transform.Position = transform.Position + data.PositionOffset;
        if (data.UseRotation)
            effect.Transform.Rotation = transform.Rotation * turn;
        return effect;
    }

    /// <summary>
    /// Sets no Duration. A controller that Register adds starts with 0, so such an effect has no
    /// end until the caller sets one.
    /// </summary>
    public EffectController? CreateEffect(string et) => GetTemplate(et) is { } template ? Register(World.Current.Copy(template), et) : null;

    public void DestroyAllEffects()
    {
        // Goes through a copy, because DestroyEffect takes each effect out of the set meanwhile.
        foreach (var effect in _activeEffects.ToArray())
            DestroyEffect(effect);
    }

    public void DestroyEffect(EffectController ef)
    {
        // Being in the set is the right to be ended here: a second call, or one after
        // RemoveEffect, does nothing.
        if (_activeEffects.Remove(ef))
            ef.Owner.Destroy();
    }

    /// <summary>Leaves the effect to itself: its time no longer ends it.</summary>
    public void RemoveEffect(EffectController ef) => _activeEffects.Remove(ef);

    private EffectController? CreateEffect(string et, float duration, Transform parent)
    {
        if (CreateEffect(et) is not { } effect)
            return null;
        effect.Duration = duration;
        effect.Transform.Parent = parent;
        // Comes after the parent, so that neither the template's scale nor the move to the new
        // parent leaves a trace in the local scale.
        effect.Transform.LocalScale = Vector3.One;
        return effect;
    }

    private EffectController Register(SceneObject instance, string name)
    {
        instance.Name = name;
        var effect = instance.GetOrAdd<EffectController>();
        _activeEffects.Add(effect);
        return effect;
    }
}
