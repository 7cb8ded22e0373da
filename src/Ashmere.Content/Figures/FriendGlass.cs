namespace Ashmere.Content.Figures;

using Ashmere.Combat;
using Ashmere.Model.Combat;

/// <summary>A friend who stands before a rotling that attacks lets it shine through, so that the player sees where to aim: shots pass through friends.</summary>
public sealed class FriendGlass : SceneComponent
{
    /// <summary>How far from a friend's middle somebody still hides behind him, and how far behind him he is worth a shot, in metres.</summary>
    private const float Girth = 0.45f, Reach = 2.5f;

    private const float Opacity = 0.45f, FadeSeconds = 0.25f;

    private CombatActorView? _friend;
    private CombatController? _fight;
    private List<Drawable> _looks = [];
    private float _opacity = 1;

    protected override void OnStart() => (_friend, _looks) = (Get<CombatActorView>(), Owner.GetAllBelow<Drawable>(includeInactive: true));

    protected override void OnFrame()
    {
        var hides = _friend is { IsDead: false, ActorModel: not null and not CombatHeroModel { AIMode: AIMode.AttackCompanions } } && HidesRotling();
        Show(Math.Clamp(_opacity + (hides ? -1 : 1) * World.Clock.Delta / FadeSeconds, Opacity, 1));
    }

    protected override void OnDisable()
    {
        _fight = null;
        Show(1);
    }

    private bool HidesRotling()
    {
        _fight = _fight.Alive() ?? World.Find<CombatController>();
        if (_fight is not { AREnabled: false, CombatCamera: { } camera })
            return false;
        Vector3 eye = camera.Transform.Position, toFriend = Transform.Position - eye;
        foreach (var rotling in _fight.Rotlings)
        {
            if (rotling is not { Model: { IsAlive: true, AggroLevel: AggroLevel.Attack }, Head: { } head })
                continue;
            var toHead = head.Transform.Position - eye;
            float behind = toHead.Z - toFriend.Z, aside = toHead.X * toFriend.Z / toHead.Z - toFriend.X;
            if (behind is > 0 and < Reach && MathF.Abs(aside) < Girth)
                return true;
        }

        return false;
    }

    private void Show(float opacity)
    {
        if (opacity == _opacity)
            return;
        _opacity = opacity;
        foreach (var look in _looks)
            look.Color = look.Color.WithAlpha(opacity);
    }
}
