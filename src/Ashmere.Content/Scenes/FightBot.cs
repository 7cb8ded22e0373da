namespace Ashmere.Content;

using System.Collections;
using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.Test.Combat;
using Korvane.Sdk.UX.Popup;

/// <summary>Plays a fight with a finger of its own.</summary>
/// <param name="aim">The share of shots that go where they should; the others go a little beside it.</param>
public sealed class FightBot(CombatController fight, float aim = 1, float secondsBetweenShots = 0.45f, ColliderType part = ColliderType.Body)
{
    private const float Slip = 60;

    private readonly TestCombatControls _finger = TestCombatControls.Instance;

    public IEnumerator Play()
    {
        while (!_finger.TryToFindCombatControls())
            yield return null;
        while (true)
        {
            yield return Wait.Seconds(secondsBetweenShots);
            if (PopupManager.Instance.IsOpen<RotlingIntroductionPopup>())
            {
                PopupManager.Instance.GetFromCache<RotlingIntroductionPopup>()?.StartClosingRoutine();
                continue;
            }

            if (OnlyThrows && PopupManager.Instance.GetFromCache<CombatHUD>() is { ThrowArea: { AtWork: true } apples })
            {
                yield return Throw(apples);
                continue;
            }

            if (Choose() is not { } target)
                continue;
            _finger.Press(target);
            try
            {
                yield return null;
                yield return null;
                // Who has a scope looks through it.
                if (fight.HasScope)
                    yield return Wait.Seconds(secondsBetweenShots);
            }
            finally
            {
                Lift();
            }
        }
    }

    /// <summary>Also when the bot is stopped in the middle of a shot: a finger that stays down would keep the weapon from all others.</summary>
    private void Lift()
    {
        if (_finger.TryToFindCombatControls())
            _finger.Release();
    }

    /// <summary>So it is in the lesson about it, which goes on with nothing else.</summary>
    private static bool OnlyThrows =>
        GameFeatureManager.Instance.IsEnabled(GameFeature.UseThrowables, true) && !GameFeatureManager.Instance.IsEnabled(GameFeature.Shoot, true);

    private IEnumerator Throw(ThrowArea apples)
    {
        var from = apples.Owner.GetAbove<Canvas>()!.WorldToScreen(apples.Rect.ToWorld(new Vector3(apples.Rect.Corner + apples.Rect.Size / 2, 0)));
        try
        {
            for (var way = 0; way <= 10; way++)
            {
                _finger.Press(Vector2.Lerp(from, fight.CombatCamera.PixelSize / 2, way / 10f));
                yield return null;
            }
        }
        finally
        {
            Lift();
        }
    }

    /// <summary>The nearest one, on the screen.</summary>
    private Vector2? Choose()
    {
        var nearest = fight.Rotlings.MinBy(rotling => rotling.Transform.Position.Z)
            ?? (CombatActorView?)fight.HumanEnemies.Where(enemy => !enemy.IsDucking()).MinBy(enemy => enemy.Transform.Position.Z);
        if (nearest == null)
            return null;
        // An explosion may have left nothing to aim at.
        if ((nearest.Owner.GetAllBelow<CombatCollider>().Find(collider => collider.ColliderType == part)?.Get<Collider>() ?? nearest.Owner.GetBelow<Collider>()) is not { } target)
            return null;
        var pixel = fight.CombatCamera.WorldToScreen(target.Transform.ToWorld(target.Center));
        var place = new Vector2(pixel.X, pixel.Y);
        return Chance.Value < aim ? place : place + new Vector2(Chance.Range(-Slip, Slip), Chance.Range(-Slip, Slip));
    }
}
