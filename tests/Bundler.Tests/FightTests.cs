namespace Bundler.Tests;

using System.Diagnostics;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Bundler.Fights;
using Bundler.Source;
using Bundler.Texts;

/// <summary>Fights of the shipped data, played by the game's own commands.</summary>
public sealed class FightTests
{
    /// <summary>What docs/fights.md promises, with room for chance.</summary>
    [Theory]
    [InlineData(MissionType.Encounter, 5)]
    [InlineData(MissionType.InfestedSite, 5)]
    [InlineData(MissionType.HumanRaiders, 7)]
    [InlineData(MissionType.HumanBoss, 7)]
    [InlineData(MissionType.RaiderBase, 7)]
    public void Enemies_of_the_players_strength_are_as_hard_at_each_level_and_stronger_ones_harder(MissionType type, int lowestLevel)
    {
        foreach (var level in new[] { lowestLevel, 20, 40, 60 })
        {
            var setup = new FightSetup(type, level, Skill.GetMiddling(type));
            var (even, hard) = (Play(setup, 100), Play(setup with { Difference = 3 }, 100));

            Assert.InRange(CountWins(even), 75, 98);
            Assert.InRange(CountWins(hard), 0, CountWins(even) - 15);
            Assert.InRange(even.Average(report => report.Seconds), 45, 180);
        }
    }

    /// <summary>Nothing is as dull as an empty street.</summary>
    [Theory]
    [InlineData(MissionType.Encounter, 1, "Story.FirstLamp")]
    [InlineData(MissionType.Encounter, 3)]
    [InlineData(MissionType.Encounter, 6, "Story.Stairwell")]
    [InlineData(MissionType.Encounter, 20)]
    [InlineData(MissionType.InfestedSite, 2)]
    public void Whoever_is_quick_soon_has_somebody_to_shoot_at(MissionType type, int level, string? flavorId = null) =>
        Assert.All(Play(new FightSetup(type, level, Skill.Good, FlavorId: flavorId), 50), report => Assert.InRange(report.Wait, 0, 3.1));

    /// <summary>
    /// The first lamp, and any encounter in front of it. Whoever comes there has just learnt to shoot, with one of these, and whoever is
    /// with him must be of help.
    /// </summary>
    [Theory]
    [InlineData(1, 0, "Lantern9", "Story.FirstLamp")]
    [InlineData(1, 0, "Nettle", "Story.FirstLamp")]
    [InlineData(3, -2, "Lantern9", null)]
    [InlineData(3, -2, "Nettle", null)]
    [InlineData(3, 0, "Lantern9", null, "HeroLune")]
    public void Newcomers_win_the_first_fights_in_their_own_streets(int level, int difference, string weaponId, string? flavorId, string companionId = "HeroCommon01")
    {
        var reports = Play(new FightSetup(MissionType.Encounter, level, Skill.Newcomer, difference, weaponId, flavorId, companionId), 100);

        Assert.InRange(CountWins(reports), 90, 100);
        Assert.InRange(reports.Average(report => report.Seconds), 40, 80);
    }

    /// <summary>Whoever may be with the player there must not win for those who only look on.</summary>
    [Theory]
    [InlineData(1, 0, "HeroCommon01", "Story.FirstLamp")]
    [InlineData(1, 0, "HeroVossel", "Story.FirstLamp")]
    [InlineData(3, -2, "HeroCommon01", null)]
    [InlineData(3, -2, "HeroVossel", null)]
    public void Whoever_fires_one_shot_and_stands_still_loses_the_first_fights_in_his_own_streets(int level, int difference, string companionId, string? flavorId)
    {
        var setup = new FightSetup(MissionType.Encounter, level, Skill.Newcomer with { TapMs = int.MaxValue }, difference, "Lantern9", flavorId, CompanionId: companionId);
        Assert.InRange(CountWins(Play(setup, 100)), 0, 20);
    }

    /// <summary>The word for a fight's difficulty counts only power, so that has to say what a weapon does.</summary>
    [Fact]
    public void Any_weapon_wins_most_fights_that_are_called_even() => Assert.All(ShippedContent.Ged.Weapon!.Where(weapon => weapon.Talents.Count > 0), weapon =>
        Assert.InRange(CountWins(Play(new FightSetup(MissionType.Encounter, 30, Skill.GetMiddling(MissionType.Encounter), WeaponId: weapon.Id), 30)), 15, 30));

    /// <summary>An introduction says what the rotlings are weak against, and a card to whom it does extra damage.</summary>
    [Fact]
    public void Cards_do_extra_damage_to_exactly_those_who_are_introduced_as_weak_against_their_class()
    {
        var ged = ShippedContent.Ged;
        var weak = ged.IntroductionPopup!.SelectMany(introduction => introduction.WeakAgainst.Where(row => row.IconAssetHolder == "Weapon")
            .Select(row => (Class: Enum.Parse<WeaponClass>(row.Icon), Type: ged.Get<Rotling>(introduction.Id).RotlingType))).ToLookup(row => row.Class, row => row.Type);
        foreach (var card in ged.Where<Item>(row => row.Category == ItemCategory.Collectible))
            if (ged.Find<Weapon>(card.Id) is { } weapon)
                Check(card, weapon.WeaponClass, weapon.RotlingModifier.Where(row => row.DamageMultiplier > 1).Select(row => row.RotlingType));
            else if (ged.Find<Hero>(card.Id) is { } hero)
                Check(card, hero.WeaponClass, hero.RotlingModifier.Where(row => row.DamageMultiplier > 1).Select(row => row.RotlingType));

        void Check(Item card, WeaponClass weaponClass, IEnumerable<RotlingType> strongAgainst) =>
            Assert.True(weak[weaponClass].ToHashSet().SetEquals(strongAgainst), $"{card.Id}, a card of {weaponClass}, does extra damage to {string.Join(", ", strongAgainst)}.");
    }

    /// <summary>An introduction has room for two weaknesses, and shows once. The sheet before a fight repeats it.</summary>
    [Fact]
    public void Each_language_names_before_a_fight_all_that_rotlings_are_introduced_as_weak_against()
    {
        foreach (var folder in Directory.GetDirectories(ShippedContent.Folder, "*-*"))
        {
            var language = new Language(Path.GetFileName(folder), new Problems());
            foreach (var file in Directory.GetFiles(folder))
                language.Add(file, File.ReadLines(file));
            foreach (var introduction in ShippedContent.Ged.IntroductionPopup!)
            {
                Assert.InRange(introduction.WeakAgainst.Count, 1, 2);
                Assert.All(introduction.WeakAgainst, weakness => Assert.Contains(
                    language.Texts[weakness.LocalizationId].Text, language.Texts[$"MissionTray.Rotling{introduction.Id}.Tooltip"].Text, StringComparison.OrdinalIgnoreCase));
            }
        }
    }

    /// <summary>Chance may make the crowd smaller, but hardly ever.</summary>
    [Theory]
    [InlineData(MissionType.Encounter, 7)]
    [InlineData(MissionType.Encounter, 20)]
    [InlineData(MissionType.InfestedSite, 10)]
    public void As_many_or_more_come_last_as_stand_about_at_first(MissionType type, int level) => Assert.InRange(
        Enumerable.Range(0, 100).Count(i =>
        {
            var session = new FightSetup(type, level, Skill.Middling).CreateSession(ShippedContent.Ged, i * FightTable.SeedStep);
            session.Run(new InitCombatCommand(session.Player));
            session.Run(new CreateCombatWeaponsCommand(session.Player));
            session.Run(new CreateCombatActorsCommand(session.Player));
            var timings = session.Player.Combat!.Rotlings.ConvertAll(rotling => rotling.SpawnParameters!);
            return timings.Count(timing => timing.ActivationOnPercentageOfInitialRotlingsAlive < 100)
                >= timings.Count(timing => timing is { ActivationOnPercentageOfInitialRotlingsAlive: 100, RotlingSpawnDelayInMilliseconds: 0 });
        }),
        80, 100);

    /// <summary>The others are called when somebody falls, so a fight that begins with an empty street never ends.</summary>
    [Fact]
    public void Somebody_is_there_when_a_fight_begins()
    {
        var ged = ShippedContent.Ged;
        var pairs = ged.MissionFlavor!.SelectMany(flavor => ged.Where<MissionLayout>(layout => layout.LayoutType == flavor.LayoutType
            && layout.MissionLevelMax >= flavor.MissionLevelMin && layout.MissionLevelMin <= flavor.MissionLevelMax).Select(layout => (Flavor: flavor, Layout: layout)));

        Assert.All(pairs, pair => Assert.All(Enumerable.Range(0, 300), seed => Assert.Contains(
            CreateCombatActorsHelpers.DrawRotlings(new RandomModel(seed), pair.Layout, pair.Flavor, pair.Layout.MissionLevelMin, ged),
            rotling => rotling.Spawn.ActivationOnPercentageOfInitialRotlingsAlive == 100)));
    }

    /// <summary>A rotling that walks straight against a flat side stays there, and the fight never ends.</summary>
    [Fact]
    public void Nothing_stands_in_the_way_to_the_player() => Assert.All(ShippedContent.Ged.MissionLayout!, layout =>
    {
        foreach (var prop in layout.Prop.Where(prop => ShippedContent.Ged.Get<Prop>(prop.PropId).Type != PropType.Fence))
        {
            var at = RotlingFight.GetPlace(prop.NodeId);
            // Crowds push each other to the middle.
            var ways = layout.Node.Select(node => RotlingFight.GetPlace(node.NodeId)).Where(from => from.Y > at.Y)
                .Select(from => from.X * at.Y / from.Y).Append(0);
            Assert.All(ways, way => Assert.NotInRange(way, at.X - 0.7f, at.X + 0.7f));
        }
    });

    /// <summary>Or one farm sees five fights in a row.</summary>
    [Fact]
    public void Each_encounter_has_another_place_to_go_to()
    {
        var ged = ShippedContent.Ged;
        var families = ged.MissionSubtype!.Where(subtype => subtype is { MissionType: MissionType.Encounter, Weight: > 0 })
            .SelectMany(subtype => ged.MissionFlavor!.Where(flavor => flavor.FlavorType == subtype.UseMissionFlavor)).Select(flavor => flavor.LayoutType).ToHashSet();

        Assert.All(ged.MissionLayout!.Where(layout => families.Contains(layout.LayoutType)), layout =>
            Assert.True(layout.OtherEnvironment is { Length: > 0 } other && other != layout.OverrideEnvironment, layout.Id));
    }

    /// <summary>The fifth raider has no place of its own that a cover could stand at.</summary>
    [Fact]
    public void Only_raiders_in_the_field_have_covers() =>
        Assert.All(ShippedContent.Ged.HumanEnemyMissionLayout!, layout => Assert.All(layout.Cover.Skip(4), cover => Assert.Null(cover.Cover)));

    [Theory]
    [InlineData(MissionType.InfestedSite)]
    [InlineData(MissionType.HumanRaiders)]
    [InlineData(MissionType.Bait)]
    public void The_same_commands_give_the_same_fight_in_another_process(MissionType type)
    {
        const int level = 45, seed = 3;
        var record = Replay.Record(ShippedContent.Ged, new FightSetup(type, level, Skill.Good), seed);
        Assert.True(record.Count > 100);

        using var other = Process.Start(new ProcessStartInfo("dotnet", [typeof(Replay).Assembly.Location, ShippedContent.Folder, "replay"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        // Both ends wait for each other when the pipe is full, so one command at a time.
        other.StandardInput.WriteLine($"{type} {level} {seed}");
        foreach (var (time, command, state) in record)
        {
            other.StandardInput.WriteLine($"{time} {Convert.ToBase64String(command)}");
            Assert.Equal(state, other.StandardOutput.ReadLine());
        }
        other.StandardInput.Close();
        other.WaitForExit();
    }

    private static List<FightReport> Play(FightSetup setup, int fights) =>
        [.. Enumerable.Range(0, fights).Select(i => setup.Play(ShippedContent.Ged, i * FightTable.SeedStep))];

    private static int CountWins(List<FightReport> reports) => reports.Count(report => report.IsWon);
}
