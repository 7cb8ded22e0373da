namespace Ashmere.Tests;

using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;

/// <summary>A year of the shipped quests and passes.</summary>
public sealed class QuestYearTests
{
    private static readonly DateTimeOffset s_start = new(2027, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly TestPlatform _platform = new() { Time = s_start.ToUnixTimeMilliseconds() };
    private readonly GameManager _session;
    private readonly PlayerModel _player;
    private readonly Ged _ged;

    public QuestYearTests()
    {
        _platform.Answers["CreateSessionContext.Identification"] = new IdentificationDescriptor { PublicId = Guid.NewGuid() };
        var game = new Game();
        _session = (GameManager)game.CreateSession(_platform.Create<ICreateSessionContext>());
        foreach (var definition in game.ContentDefinitions)
        {
            var path = definition.Type.Replace("[]", "");
            if (File.Exists(Path.Combine(GameRun.Shipped, path)))
                _session.ContentManager.ConsumeContent(File.ReadAllBytes(Path.Combine(GameRun.Shipped, path)), definition.Type, path);
        }
        _session.LoadPrimaryModel<IPrimaryModel>(null);
        _player = (PlayerModel)_session.Primary;
        _ged = _session.ContentManager.GetContent<Ged>("BinaryMultipartGameDataMain");
        Run(new SetupNewPlayerCommand(_player, new PlayerInfoDiscovery { PlayerName = "Ada" }, "FI", 1));
        foreach (var level in Enumerable.Range(2, 7).Select(Checkpoint.PlayerLevel))
            _player.Checkpoints.SetPassed(level, s_start.ToUnixTimeMilliseconds());
    }

    private IEnumerable<QuestsProgressModel> Quests =>
        _player.QuestsModel.QuestsCategoryToQuestsProgressMap.Values.SelectMany(category => category.QuestsProgress);

    [Theory]
    [InlineData(12)]
    [InlineData(7 * 24)]
    public void There_is_always_a_quest_to_do_and_each_is_paid_once(int hoursBetweenVisits)
    {
        var claimed = new List<GachaModel>();
        var paid = new List<GachaModel>();
        var passes = new HashSet<string>();
        for (var time = s_start.AddHours(8); time.Year == 2027; time = time.AddHours(hoursBetweenVisits))
        {
            Visit(time);
            passes.Add(Assert.Single(_player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap.Values).Id!);
            var open = Quests.First(quest => !quest.IsCompleted());
            Finish(_ged.Get<Quests>(open.QuestId));
            Assert.True(open.IsCompleted(), open.QuestId);
            Run(new ClaimQuestRewardCommand(_player, open.Id!));
            claimed.Add(open.Rewards!);
        }
        Visit(s_start.AddYears(1).AddDays(7));

        Assert.Equal(["Winter", "Spring2027", "Summer2027", "Autumn2027", "Winter2028"], passes);
        Assert.Equal(claimed.Select(Describe).Order(), paid.Select(Describe).Order());

        static string Describe(GachaModel reward) => $"{reward.IntendedGivenTime} {string.Join(' ', reward.Items.Select(item => $"{item.Id}{item.Amount}"))}";

        void Visit(DateTimeOffset time)
        {
            _platform.Time = time.ToUnixTimeMilliseconds();
            Run(new InitQuestsCommand(_player));
            Run(new InitBattlePassCommand(_player));
            paid.AddRange(_player.AwardedRewards.Where(reward => reward.Source == GachaSource.InitQuests));
            _player.AwardedRewards.Clear();
        }
    }

    [Theory]
    [InlineData(8)]
    [InlineData(25)]
    public void A_new_day_seldom_brings_a_quest_of_the_day_before(int level)
    {
        _player.Level = (ushort)level;
        var days = new List<List<string>>();
        for (var time = s_start.AddHours(18); time.Year == 2027; time = time.AddHours(24.1))
        {
            _platform.Time = time.ToUnixTimeMilliseconds();
            Run(new InitQuestsCommand(_player));
            days.Add([.. Quests.Select(quest => quest.QuestId).Where(id => id != "Daily.All")]);
        }

        // Of four. It was one and a half while the big quest had a small pool of its own.
        Assert.InRange(days.Zip(days.Skip(1), (day, next) => day.Intersect(next).Count()).Average(), 0, 0.8);
    }

    /// <summary>Does more than enough of what the quest asks for.</summary>
    private void Finish(Quests row) => Run(new UpdateQuestProgressCommand(new ModelRef<PlayerModel>(_player), new UpdateQuestProgressData
    {
        QuestHooks = [row.QuestHook],
        Count = 100,
        MissionLevel = 60,
        MissionTag = row.MissionTag,
        BuildingTags = row.BuildingTag,
        Cards = [new() { Id = "Card", Amount = 1, Tags = row.CardTag }],
        KillCounts = [new() { Count = 100, Tags = row.EnemyTag }],
        HeadshotKillCounts = [new() { Count = 100, Tags = row.EnemyTag }],
        GrenadeKillCounts = [new() { Count = 100, Tags = row.EnemyTag }],
    }));

    private void Run(IModelCommand command) => _session.ExecuteCommand(_platform.Context, command);
}
