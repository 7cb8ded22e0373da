namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// What happens to a rotling on its way, with odds in percent for each second of walking.
public sealed partial class CombatRotlingView
{
    /// <summary>How far beside a friend it wants to stand, as a share of its reach: whoever comes from behind him stops there in time.</summary>
    private const float BesideFriend = 0.9f;

    private const float StumbleOddsPerSecond = 1.5f;

    private bool IsMoving => NavigationModel is { } navigation && navigation.CurrentSpeed > 0;

    private static bool Happens(float odds) => Chance.Range(0f, 100f) < odds;

    /// <summary>It comes to a friend from the middle of the picture, where the player can aim at it, and not from behind him.</summary>
    private void GoBesideFriend()
    {
        if (Target is not (CombatHeroView or CombatRescueeView) || Model!.AggroLevel != AggroLevel.Attack || NavigationModel!.IsFullStop)
            return;
        Vector3 friend = Target.Transform.Position, right = _combatCamera!.Transform.Right;
        var isRight = Vector3.Dot(friend - _combatCamera.Transform.Position, right) > 0;
        NavigationModel.Target = NavigationObstacle.Ground(friend + right * ((isRight ? -1 : 1) * BesideFriend * (float)Model.AttackRange));
    }

    private IEnumerator HabitsRoutine(bool falls, float dodgeOdds)
    {
        while (Model is { IsAlive: true })
        {
            if (IsMoving)
            {
                if (Happens(StumbleOddsPerSecond))
                    AnimationController!.Stumble();
                if (falls && Happens((float)Model.CrawlingOdds))
                    Fall();
                if (Model.CanDodge && Happens(dodgeOdds))
                    AnimationController!.Dodge();
            }

            yield return Wait.Seconds(1);
        }
    }

    private void Fall()
    {
        AnimationController!.Fall();
        if (!_crawlSpeedUpdated)
            Crawl();
    }

    private void Crawl()
    {
        _crawlSpeedUpdated = true;
        Speed = Chance.Range((float)RotlingDefinition.CrawlSpeedBaseMin, (float)RotlingDefinition.CrawlSpeedBaseMax);
        NavigationModel!.UpdateSpeeds((FixedPoint)Speed, updateMaxSpeed: true);
    }

    /// <summary>For a moment it goes aside, and bends back to its way.</summary>
    private IEnumerator SidestepRoutine(float odds)
    {
        while (Model is { IsAlive: true })
        {
            if (IsMoving && Happens(odds))
            {
                var goal = NavigationModel!.Target;
                var side = Chance.Range(-1f, 1f);
                while (side != 0 && Model is { IsAlive: true })
                {
                    var way = Vector3.Lerp(Transform.Forward, Transform.Right * MathF.Sign(side), MathF.Abs(side));
                    NavigationModel.Target = NavigationObstacle.Ground(TruePlace + way);
                    side = MathF.Sign(side) * MathF.Max(MathF.Abs(side) - World.Clock.Delta, 0);
                    yield return Wait.EndOfFrame;
                }

                NavigationModel.Target = goal;
            }

            yield return Wait.Seconds(1);
        }
    }
}
