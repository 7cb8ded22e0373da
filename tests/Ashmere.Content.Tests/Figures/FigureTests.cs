/*
 * Checks the generated figures, hands and weapons against what the game expects: animator names,
 * motion, physics and mesh limits. Templates come from Cast, Hands and WeaponModel; tests that
 * need motion copy one into the World, set animator parameters and step time at 60 frames a
 * second, directly or through Run. They then measure bones, states or events instead of comparing
 * poses. Lengths are in metres.
 */
namespace Ashmere.Content.Tests.Figures;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using Ashmere.Model.Content;

public sealed class FigureTests
{
    private const float Frame = 1 / 60f;

    private readonly World _world = new();

    /// <summary>
    /// For each kind of template, the animator parameters and then the states that must exist under
    /// exactly these names. A name that is changed in an animator has to change here too.
    /// </summary>
    public static TheoryData<string, string[], string[]> Language => new()
    {
        {
            "Rotling",
            [
                "speedX", "speedY", "swayOffset", "idleOffset", "variation", "turning", "reach", "damageDirection", "lean", "melee", "tooClose",
                "struggle", "dodgeVariation", "attack", "damage", "stumble", "fall", "dodge", "struggleCritical"
            ],
            ["FallOver", "Fallen", "Crawl", "StruggleLoop", "StruggleCritical"]
        },
        {
            "Hero",
            [
                "speedX", "speedY", "turning", "aimDirection", "aimDownAmount", "coverDirection", "rangedVariation", "meleeVariation", "leftHandIKStrength",
                "melee", "raiseWeapon", "struggle", "inCover", "duck", "retreating",
                "stunned", "intro", "attackCrawling", "attack", "damage", "aoe", "stun", "loseStruggle", "endEscape", "menu", "loadout", "photobooth",
                "photoboothIndex", "insertA", "insertB", "map", "MoveSpeed", "farhavenMap",
            ],
            ["Escape", "Duck", "Dodgeroll"]
        },
        { "Survivor", ["speedX", "speedY", "turning", "health", "struggle", "MoveSpeed"], [] },
        { "Hands", ["recoil", "variation", "attackVariation", "charge", "LeftHandIKStrength", "Bolting", "intro", "reload", "charging", "fire"], [] },
        { "Weapon", ["fire", "reload", "charge", "onDraw", "onRelease", "slideRack", "slideBack", "magazineOut"], [] },
    };

    [Theory]
    [MemberData(nameof(Language))]
    public void Understands_what_the_game_tells_it(string kind, string[] parameters, string[] states)
    {
        var template = kind switch
        {
            "Rotling" => Cast.Rotling(RotlingType.Regular),
            "Hero" => Cast.Hero("Sereth"),
            "Survivor" => Cast.Survivor(0),
            "Hands" => Hands.Of(WeaponClass.Rifle, "HeroRuben"),
            _ => WeaponModel.Create(WeaponLooks.Bow),
        };
        var animator = template.Get<Animator>()!;
        Assert.All(parameters, name => Assert.True(animator.Has(name), name));
        Assert.All(states, name => Assert.True(animator.HasState(name), name));
    }

    /// <summary>
    /// The second value is the hand that supports the weapon, which is the right one for Ottilie.
    /// </summary>
    [Theory]
    [InlineData("Ottilie", Bone.RightHand)]
    [InlineData("Imre", Bone.LeftHand)]
    public void Both_hands_stay_on_the_weapon_while_it_rises(string name, Bone supporting)
    {
        var hero = _world.Copy(Cast.Hero(name));
        // The grip is called LeftHandIKPosition for either hand; it marks where the supporting
        // hand belongs.
        Transform hand = hero.Find(Skeleton.NameOf(supporting))!.Transform, grip = hero.GetBelow<CombatWeaponPoints>()!.LeftHandIKPosition!;
        for (var i = 0; i < 60; i++)
        {
            // The weapon is up from frame 11 to 39, so the loop covers raising, holding and
            // lowering it. The first frame is not judged.
            hero.Get<Animator>()!.SetBool("raiseWeapon", i is > 10 and < 40);
            _world.Frame(Frame);
            Assert.True(i == 0 || Vector3.Distance(hand.Position, grip.Position) < 0.03f, $"in frame {i}");
        }
    }

    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.4f, 0)]
    [InlineData(3.4f, 0)]
    [InlineData(1.2f, 180)]
    [InlineData(1.2f, 90)]
    public void Feet_hold_the_ground_while_they_stand(float speed, float heading)
    {
        foreach (var template in new[] { Cast.Hero("Imre"), Cast.Rotling(RotlingType.Slim), Cast.Rotling(RotlingType.Hushling) })
        {
            var figure = _world.Copy(template);
            var animator = figure.Get<Animator>()!;
            // A heading of 0 walks forward along Z, 180 backwards and 90 sideways along X.
            var way = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0, heading));
            animator.SetFloat("speedX", way.X * speed * Gait.GameSpeed);
            animator.SetFloat("speedY", way.Z * speed * Gait.GameSpeed);
            var foot = figure.Find(Skeleton.NameOf(Bone.LeftFoot))!.Transform;
            // Taken before the first frame, while the foot is at rest: its height plus 2
            // millimetres counts as on the ground.
            var flat = foot.Position.Y + 0.002f;
            var standing = 0;
            var before = foot.Position;
            for (var i = 0; i < 240; i++)
            {
                // The test moves the figure itself, so a standing foot keeps its place only if the
                // animation carries it back at the same speed.
                figure.Transform.Position += way * (speed * Frame);
                _world.Frame(Frame);
                var now = foot.Position;
                // The first 41 frames are left out to let the gait get going. Both ends of a step
                // must be on the ground, or lifting and landing would count as sliding.
                if (i > 40 && now.Y < flat && before.Y < flat)
                {
                    standing++;
                    var slide = new Vector2(now.X - before.X, now.Z - before.Z).Length() / Frame;
                    // At 1.2 m/s a foot may slide at 0.1 * 1.2 + 0.02 = 0.14 m/s.
                    Assert.True(slide < 0.1f * speed + 0.02f, $"{template.Name} slides at {slide:F2} m/s in frame {i}");
                }

                before = now;
            }

            // Without this, a foot that never touches the ground would pass, as no slide would
            // have been measured.
            Assert.True(standing > 20, $"{template.Name} stood for {standing} frames only");
            figure.Destroy();
        }
    }

    [Fact]
    public void A_blow_lands_once_in_each_attack()
    {
        foreach (var template in new[] { Cast.Rotling(RotlingType.Tank), Cast.Hero("Calder"), Cast.Hero("Sereth") })
        {
            var figure = _world.Copy(template);
            var landed = 0;
            figure.Get<AttackAnimationListener>()!.AttackConnected += () => landed++;
            var animator = figure.Get<Animator>()!;
            // The weapon gets half a second to come up before the first attack.
            animator.SetBool("raiseWeapon", true);
            Run(0.5f);
            for (var attack = 1; attack <= 2; attack++)
            {
                animator.SetTrigger("attack");
                Run(1.5f);
                // The count runs on over both attacks, so a missing blow shows as well as a double
                // one.
                Assert.Equal(attack, landed);
            }
        }
    }

    [Fact]
    public void A_ranged_hero_raises_the_weapon_before_it_may_fire()
    {
        var hero = _world.Copy(Cast.Hero("Sereth")).Get<Animator>()!;
        hero.SetBool("raiseWeapon", true);
        Run(0.5f);
        Assert.Equal("WeaponRaised", hero.Current(1).Name);
        // The weapon goes down first, so that aiming from cover is reached from a lowered weapon
        // and not from the raised state.
        hero.SetBool("raiseWeapon", false);
        Run(0.5f);
        hero.SetBool("inCover", true);
        hero.SetBool("raiseWeapon", true);
        Run(0.5f);
        Assert.Equal("CoverAim", hero.Current(1).Name);
    }

    [Fact]
    public void A_rotling_falls_and_crawls_on_unless_it_is_too_close()
    {
        var rotling = _world.Copy(Cast.Rotling(RotlingType.Regular)).Get<Animator>()!;
        rotling.SetFloat("speedY", 0.4f);
        // While this is set the fall is held back, but its trigger stays pending: clearing the
        // flag is enough to make the rotling fall, without a second trigger.
        rotling.SetBool("tooClose", true);
        Run(0.5f);
        rotling.SetTrigger("fall");
        Run(0.5f);
        Assert.Equal("Walk", rotling.Current().Name);
        rotling.SetBool("tooClose", false);
        Run(0.4f);
        Assert.Equal("FallOver", rotling.Current().Name);
        Run(3);
        Assert.Equal("Crawl", rotling.Current().Name);
        // Flat on the ground, it would pass for dead.
        var head = rotling.Owner.Find("Bind_Head")!.Transform;
        Assert.True(head.Position.Y > 0.45f, $"Its head is at {head.Position.Y}.");
        rotling.SetBool("crawling", true);
        foreach (var act in new[] { "attack", "damage", "struggle" })
        {
            // Unlike the other two, struggle is a flag that stays on. Coming last, it cannot carry
            // over into another act.
            if (act == "struggle")
                rotling.SetBool(act, true);
            else
                rotling.SetTrigger(act);
            // Looks at the head every tenth of a second for 1.2 seconds, since a dip in the middle
            // of an act would be missed at its end.
            for (var i = 0; i < 12; i++)
            {
                Run(0.1f);
                Assert.True(head.Position.Y > 0.4f, $"With {act} its head is at {head.Position.Y}.");
            }
        }
    }

    [Fact]
    public void A_released_figure_flies_and_comes_to_lie()
    {
        // The box is 2 high and centred at -1, so its top is the ground at height 0.
        _world.ActiveScene.Add("Floor").Add(new BoxCollider { Center = new Vector3(0, -1, 0), Size = new Vector3(100, 2, 100) });
        var figure = _world.Copy(Cast.Rotling(RotlingType.Regular));
        Run(0.5f);
        // The animator has to let go before the bodies move freely, so that the two do not both
        // drive the bones.
        figure.Get<Animator>()!.Enabled = false;
        foreach (var body in figure.GetAllBelow<Body>())
            body.Kinematic = false;
        // The push goes towards negative Z, so hips, chest and head must come to rest there,
        // neither sunk into the floor nor propped up above 0.5.
        figure.Find("Chest")!.Get<Body>()!.AddImpulse(new Vector3(0, 0, -150));
        Run(3);
        foreach (var bone in new[] { "Bind_Hips", "Chest", "Bind_Head" })
        {
            var place = figure.Find(bone)!.Transform.Position;
            Assert.InRange(place.Y, 0, 0.5f);
            Assert.InRange(place.Z, -8, -0.3f);
        }
    }

    [Fact]
    public void The_camera_looks_for_hands_where_they_hold_the_weapon()
    {
        foreach (var kind in Enum.GetValues<WeaponClass>())
        {
            // The narrowest shoulders leave the least room.
            var hands = _world.Copy(Hands.Of(kind, "HeroOona"));
            hands.Get<Animator>()!.Overrides = HandsMotion.Overrides(kind);
            Run(0.1f);
            foreach (var view in hands.Components.OfType<FigureView>())
            {
                (var centre, var radius) = view.Bounds;
                // Puts each vertex where its first bone has it now and takes the one farthest from
                // the centre. It has to stay inside the sphere that Bounds gives, or hands in view
                // could be taken for out of sight.
                var farthest = view.Mesh!.Vertices.Max(vertex => Vector3.Distance(centre, Vector3.Transform(vertex.Position, view.BoneToWorld(vertex.Bone))));
                Assert.True(farthest < radius, $"{kind}: {farthest} of {radius}");
            }
        }
    }

    [Fact]
    public void Everybody_is_whole_and_light_enough()
    {
        IEnumerable<SceneObject> all =
        [
            .. Heroes.All.Keys.Select(Cast.Hero), .. Rotlings.All.Keys.Select(Cast.Rotling),
            .. Enumerable.Range(0, Strangers.Raiders.Count).Select(Cast.Raider), .. Enumerable.Range(0, Strangers.Survivors.Count).Select(Cast.Survivor),
        ];
        foreach (var figure in all)
        {
            var view = figure.Get<FigureView>()!;
            // Three vertices make a triangle and none are shared, so this allows 400 to 1400
            // triangles.
            Assert.InRange(view.Mesh!.Vertices.Length / 3, 400, 1400);
            // The lowest point of the mesh must lie within 3 centimetres of height 0, or the
            // figure would float or sink.
            Assert.True(Math.Abs(view.Mesh.Min.Y) < 0.03f, $"{figure.Name} stands at {view.Mesh.Min.Y}");
            // Skinning pairs bones and bind poses by index, so the counts must agree and no vertex
            // may name a bone past the end.
            Assert.Equal(view.Bones.Length, view.Mesh.BindPoses.Length);
            Assert.All(view.Mesh.Vertices, vertex => Assert.True(vertex.Bone < view.Bones.Length && vertex.SecondBone < view.Bones.Length));
            Assert.All(new[] { "Bind_Hips", "Chest", "Bind_Head" }, name => Assert.NotNull(figure.Find(name)!.Get<Collider>()));
        }
    }

    /// <summary>
    /// Steps until at least the given time has passed; rounding in the sum can add one frame.
    /// </summary>
    private void Run(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Frame)
            _world.Frame(Frame);
    }
}
