namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.UX;
using Korvane.Sdk.Math;

/// <summary>A fight in which nobody shoots: all that the player can do is to see who bites him.</summary>
public sealed class BiteTests : IDisposable
{
    /// <summary>Meanwhile arms may pass before a face.</summary>
    private const int FramesOfBite = 30;

    /// <summary>The middle of a face, and around it, in metres.</summary>
    private static readonly Vector2[] s_face = [default, new(0, 0.07f), new(0.07f, 0), new(0, -0.07f), new(-0.07f, 0)];

    private readonly GameRun _game = new();

    public BiteTests()
    {
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.EnterMap(12);
    }

    private static PlayerModel Player => GameRun.States.GlobalState!.Player!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(405, 900, "Shotgun")]
    [InlineData(1280, 720, "Pistol")]
    [InlineData(1260, 540, "Assault")]
    public void Whoever_bites_the_player_shows_his_face(int width, int height, string weapon)
    {
        _game.World.Use<Screen>().Size = new(width, height);
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        GameRun.States.GlobalState!.Pipeline.OnCommandExecuted += command =>
        {
            if (command is CreateCombatActorsCommand)
                Mix(Player.Combat!);
        };
        var opening = _game.World.Routines.Start(null, ScriptFight.Open(["Encounter", weapon, "20"]));
        _game.Until(() => opening.Done, 60);
        var fight = _game.World.Find<CombatController>()!;
        Dictionary<CombatRotlingView, int> seen = [];
        List<CombatRotlingView> bitten = [];
        List<string> unseen = [];
        HashSet<RotlingType> kinds = [];
        int frame = 0, bites = 0;
        // Who comes, and when, is up to chance.
        for (; frame < 80 * 30 || (frame < 240 * 30 && kinds.Count < 4); frame++)
        {
            foreach (var rotling in fight.Rotlings)
            {
                if (seen.TryAdd(rotling, -FramesOfBite))
                    rotling.RotlingAttack += Judge;
            }

            if (fight.Rotlings.Any(rotling => rotling.IsInReachOfPlayer))
            {
                var covers = FindCovers(fight);
                foreach (var rotling in fight.Rotlings)
                {
                    if (rotling.IsInReachOfPlayer && s_face.Count(point => IsFree(fight.CombatCamera, rotling, point, covers)) > 1)
                        seen[rotling] = frame;
                }
            }

            // So that others get their turn.
            if (frame % 100 == 0 && bitten.Count > 0)
            {
                fight.KillRotling(bitten[0], Vector3.UnitZ, null, 1, 1, CombatController.DamageAmountType.Normal);
                bitten.RemoveAll(rotling => rotling.IsDead);
            }

            _game.Run(1 / 30f);
        }

        // Now and then another one's head or raised arm is in the way.
        Assert.True(unseen.Count * 4 <= bites, $"{unseen.Count} of {bites}: {string.Join(", ", unseen)}");
        Assert.True(kinds.Count > 3, string.Join(' ', kinds));

        void Judge(CombatRotlingView biter, CombatActorView target)
        {
            if (target is not CombatPlayerView)
                return;
            bites++;
            if (!bitten.Contains(biter))
                bitten.Add(biter);
            kinds.Add(biter.Model!.RotlingType);
            if (frame - seen[biter] > FramesOfBite)
                unseen.Add($"{biter.Model.RotlingType} at {fight.CombatCamera.WorldToViewport(biter.Head!.Transform.Position)}");
        }
    }

    /// <summary>However near to him somebody stands about when the first shot wakes him.</summary>
    [Fact]
    public void Nobody_bites_the_player_before_he_has_turned_to_him()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        var opening = _game.World.Routines.Start(null, ScriptFight.Open(["Encounter", "Pistol", "20"]));
        _game.Until(() => opening.Done, 60);
        var rotling = _game.World.Find<CombatController>()!.Rotlings[0];
        float? facing = null;
        rotling.RotlingAttack += (_, _) => facing ??= rotling.Transform.Forward.Z;
        rotling.NavigationModel!.Position = new((FixedPoint)rotling.PlayerPosition.X, (FixedPoint)rotling.PlayerPosition.Z + 1);
        rotling.Transform.Rotation = Quaternion.Identity;
        rotling.Model!.AggroLevel = AggroLevel.Attack;

        _game.Until(() => facing != null, 10);

        Assert.InRange(facing!.Value, -1, -0.7f);
    }

    /// <summary>A tap there strikes this head, and nothing of the player's own lies over it.</summary>
    private static bool IsFree(Camera camera, CombatRotlingView biter, Vector2 point, List<Vector2> covers)
    {
        var head = biter.Head!.Get<Collider>()!;
        var seen = camera.WorldToScreen(head.Transform.ToWorld(head.Center) + camera.Transform.Right * point.X + camera.Transform.Up * point.Y);
        var pixel = new Vector2(seen.X, seen.Y);
        if (pixel.X < 0 || pixel.Y < 0 || pixel.X > camera.PixelSize.X || pixel.Y > camera.PixelSize.Y)
            return false;
        for (var i = 0; i < covers.Count; i += 3)
        {
            float a = Side(covers[i], covers[i + 1]), b = Side(covers[i + 1], covers[i + 2]), c = Side(covers[i + 2], covers[i]);
            if ((a > 0 && b > 0 && c > 0) || (a < 0 && b < 0 && c < 0))
                return false;
        }

        return camera.World.Use<PhysicsService>().RayCast(camera.RayThrough(pixel), 100, out var hit, CombatAssetHolder.Instance.ShootMask)
            && hit.Object.Get<CombatCollider>() is { ColliderType: ColliderType.Head or ColliderType.Helmet } struck && struck.ParentActor == biter;

        float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (pixel.Y - from.Y) - (to.Y - from.Y) * (pixel.X - from.X);
    }

    /// <summary>Hands, weapon and what lies over the fight, in triangles on the screen.</summary>
    private static List<Vector2> FindCovers(CombatController fight)
    {
        List<Vector2> corners = [];
        foreach (var part in fight.PlayerView.Owner.GetAllBelow<Drawable>())
        {
            if (part is FigureView { Mesh: { } skin } figure)
                Add(skin, vertex => figure.BoneToWorld(vertex.Bone));
            else if (part is MeshView { Enabled: true, Mesh: { } mesh })
                Add(mesh, _ => part.Transform.LocalToWorld);
        }

        var hud = PopupManager.Instance.GetFromCache<CombatHUD>()!.Owner;
        var canvas = hud.GetBelow<Canvas>()!;
        Span<Vector3> plate = stackalloc Vector3[4];
        foreach (var name in (ReadOnlySpan<string>)["Health", "Ammo", "ThrowArea"])
        {
            ((UiRect)hud.Find(name)!.Transform).WorldCorners(plate);
            foreach (var corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                corners.Add(canvas.WorldToScreen(plate[corner]));
        }

        return corners;

        void Add(Mesh mesh, Func<MeshVertex, Matrix4x4> toWorld)
        {
            foreach (var vertex in mesh.Vertices)
            {
                var seen = fight.CombatCamera.WorldToScreen(Vector3.Transform(vertex.Position, toWorld(vertex)));
                corners.Add(new(seen.X, seen.Y));
            }
        }
    }

    /// <summary>Some of every kind, and two of three soon crawl.</summary>
    private static void Mix(CombatModel fight)
    {
        fight.PlayerActor.Health = fight.PlayerActor.MaxHealth = 1000000;
        for (var i = 0; i < fight.Rotlings.Count; i++)
        {
            var rotling = fight.Rotlings[i];
            (rotling.RotlingType, rotling.AggroLevel, rotling.CrawlingOdds) = ((RotlingType)(1 + i % 8), AggroLevel.Attack, i % 3 > 0 ? 100 : 0);
        }
    }
}
