namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Combat;

/// <summary>What a fight leaves on the ground.</summary>
public sealed class FightRemainsTests : IDisposable
{
    private readonly GameRun _game = new();

    public FightRemainsTests()
    {
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.EnterMap(8);
        foreach (var row in Ged.Instance.Where<FeatureUnlocks>(row => row.Id is "RotlingHats" or "BigHeadsMode"))
            row.MasterEnabled = true;
        Ged.Instance.Find<Configuration>("Combat.RotlingHatSpawnRate")!.FixedPointValue = 1;
        var opening = _game.World.Routines.Start(null, ScriptFight.Open(["Encounter"]));
        _game.Until(() => opening.Done, 60);
        // In some places they come a little later.
        _game.Until(() => _game.World.Find<CombatController>()!.Rotlings.Count > 0);
    }

    private Transform Ground => _game.World.Find<GroundPlane>(includeInactive: true)!.Transform;

    private CombatRotlingView Rotling => _game.World.Find<CombatController>()!.Rotlings[0];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_flies_off_a_rotling_or_a_prop_comes_to_rest_on_it()
    {
        Rotling.BloodFX(1, new Korvane.Engine.Hit { Point = Rotling.Transform.Position + Vector3.UnitY, Normal = -Vector3.UnitZ }, Ground);
        Rotling.DetachBodyPart(Rotling.Head!.Transform, isHeadShot: true, Ground);
        _game.World.Copy(CombatAssetHolder.Instance.Props.First(prop => prop.Id == "Car").Template).GetAllBelow<CombatDestructiblePropView>()[0].DestroyProp(Ground);
        var lowest = float.MaxValue;
        var lying = 0;
        for (var i = 0; i < 60; i++)
        {
            _game.Run(1 / 30f);
            lying = 0;
            foreach (var effect in _game.World.ActiveScene.Roots.Where(root => root.Name is "MossBurst" or "LostHead" or "Shatter")
                .SelectMany(root => root.GetAllBelow<ParticleEffect>()))
            {
                foreach (var particle in effect.Live)
                {
                    lowest = MathF.Min(lowest, particle.Position.Y);
                    lying += particle.Velocity == Vector3.Zero ? 1 : 0;
                }
            }
        }

        Assert.Equal(Ground.Position.Y, lowest, 0.001f);
        Assert.InRange(lying, 10, int.MaxValue);
    }

    [Fact]
    public void A_barrel_that_goes_off_leaves_its_sheets_lying_about()
    {
        var barrel = _game.World.Copy(CombatAssetHolder.Instance.GetProp("ExplodingBarrel")!.Template);
        var pieces = barrel.Get<CombatDestructiblePropView>()!.DestroyProp(Ground)!;
        _game.Run(5);
        Assert.All(pieces.Transform.Children, piece => Assert.InRange(piece.Position.Y, 0, 0.6f));
        Assert.InRange(pieces.Transform.Children.Max(piece => Vector3.Distance(piece.Position, pieces.Transform.Position)), 1.5f, 30);
    }

    [Fact]
    public void What_was_shot_with_an_arrow_keeps_it()
    {
        var chest = Rotling.Owner.GetAllBelow<CombatCollider>().First(part => part.Owner.Name == "Chest");
        Rotling.HitObject(
            new Korvane.Engine.Hit { Point = chest.Transform.Position, Normal = -Vector3.UnitZ, Collider = chest.Get<Collider>()! },
            CombatAssetHolder.Instance.GetWeapon("Withy").HitObject!);
        _game.Run(1);
        var arrow = chest.Owner.GetBelow<StuckProjectile>()!;
        Assert.True(arrow.Look.Active);
        Rotling.Kill(Vector3.UnitZ, null, 50, 10, CombatController.DamageAmountType.Normal, false, out _);
        _game.Run(3);
        Assert.InRange(Vector3.Distance(arrow.Transform.Position, chest.Transform.Position), 0, 0.01f);
        Assert.InRange(arrow.Transform.Position.Y, 0, 0.6f);
    }

    [Fact]
    public void Pin_and_lever_fly_off_what_is_thrown_and_are_soon_gone()
    {
        var fight = _game.World.Find<CombatController>()!;
        var throwable = _game.World.Copy(CombatAssetHolder.Instance.Throwable!);
        throwable.Transform.Position = new Vector3(0, 1.3f, 1);
        throwable.AddChild(SpriteDefinitions.Instance.GetObject3D("Applejack").Copy());
        var parts = throwable.GetAllBelow<ThrowablePart>();
        Assert.Equal(2, parts.Count);
        var controller = throwable.Get<ThrowableController>()!;
        fight.Model.LastThrowTime = fight.GetTime();
        controller.Init(60, fight, fight.Model);
        controller.Throw(new Vector3(0, 4, 5), 0, 0.5f);
        _game.Run(0.5f);
        Assert.All(parts, part => Assert.InRange(Vector3.Distance(part.Transform.Position, throwable.Transform.Position), 0.5f, 10));
        _game.Run(2);
        Assert.All(parts, part => Assert.True(part.Owner.Destroyed));
        Assert.False(throwable.Destroyed);
    }

    [Fact]
    public void A_hat_of_the_season_stays_on_a_large_head_until_its_wearer_dies()
    {
        _game.Run(2);
        var hat = Rotling.Owner.GetBelow<CombatEventHatView>()!;
        Assert.Equal(Vector3.Zero, hat.Transform.LocalPosition);
        Assert.Equal(3, Rotling.Head!.Transform.LocalScale.X, 0.01f);

        Rotling.Kill(Vector3.UnitZ, null, 50, 10, CombatController.DamageAmountType.Normal, false, out _);
        _game.Run(3);
        Assert.Null(hat.Transform.Parent);
        Assert.InRange(hat.Transform.Position.Y, 0, 0.5f);
    }
}
