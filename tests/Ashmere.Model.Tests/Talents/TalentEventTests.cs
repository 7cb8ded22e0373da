namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

public sealed class TalentEventTests
{
    private const string Enemy = "Wolf" + TalentBase.TalentEnemyTag;

    [Theory]
    [InlineData(null, "Ada Player")]
    [InlineData("Ada", "Ada Support")]
    [InlineData("Player", "Player Support")]
    [InlineData(Enemy, Enemy)]
    [InlineData("Bea", "Support")]
    public void Talents_hear_the_events_of_their_owner(string? ownerId, string expected)
    {
        var (talentEvent, heard) = (new ParameterlessTalentEvent(), new List<string>());
        foreach (var owner in new[] { "Ada", "Player", "Support", Enemy })
            talentEvent.Subscribe(
                new HeadShot { TalentOwnerId = owner, IsSupportTalent = owner == "Support", AllowInvokeWithNullRequiredOwnerId = owner != Enemy },
                () => heard.Add(owner));

        talentEvent.Invoke(ownerId);

        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void Newcomers_take_the_place_that_was_left_last()
    {
        var (talentEvent, heard) = (new TalentEvent<int>(), "");
        var old = "ABC".Select(Subscribe).ToList();
        Assert.Throws<ArgumentException>(() => talentEvent.Subscribe(old[0], _ => { }));
        old.ForEach(talentEvent.Unsubscribe);
        foreach (var name in "XYZ")
            Subscribe(name);

        talentEvent.Invoke(0, null);

        Assert.Equal("ZYX", heard);

        HeadShot Subscribe(char name)
        {
            var talent = new HeadShot();
            talentEvent.Subscribe(talent, _ => heard += name);
            return talent;
        }
    }

    [Fact]
    public void Bonuses_are_parts_of_the_first_damage()
    {
        var damage = new GrenadeDamageParameters(null!, 100);

        damage.AddDamage(0.5);
        damage.AddDamage(0.25);
        Assert.Equal(175, (int)damage.Damage);
        damage.AddDamage(-2);

        Assert.Equal(0, (int)damage.Damage);
    }

    [Fact]
    public void Shots_that_talents_hear_allocate_nothing()
    {
        var events = new TalentEventProxy();
        foreach (var name in new[] { "CriticalShot", "FinisherShot", "RotlingKiller", "VeryStrongAgainst", "CripplingShot", "SilentShot" })
            TalentBase.Create(name, events, TalentBase.TalentOwnerId_Player, true)
                .Init(new Model.Content.Talent { Id = name, Payload = 1 }, TalentType.Weapon, 1, 1, 1, 1);
        var rotling = new RotlingModel { Health = 10, MaxHealth = 10, RotlingType = RotlingType.Tank };
        var weapon = new Weapon { RotlingModifier = [new() { RotlingType = RotlingType.Tank, DamageMultiplier = 2 }] };
        var shot = new PlayerShootRotlingParameters(new RandomModel(1), rotling, 1, 100, true, false, weapon, 0);
        events.OnPlayerShootRotling.Invoke(shot, null);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            events.OnPlayerShootRotling.Invoke(shot, null);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
