namespace Ashmere.UX.Popup;

using Ashmere.Dialogue.Interpreter;
using Ashmere.Model.Storyline;

/// <summary>What a mission of the campaign is about: the first word that was said, the last one, and what it pays.</summary>
public sealed class StorylineMissionViewModel : ViewModelBase
{
    public StorylineMissionViewModel(CommandPipeline pipeline, PlayerModel player, StorylineMilestoneMissionViewModel milestone)
    {
        var mission = milestone.Mission!;
        (ShortTitle, Color) = (milestone.ShortTitle, milestone.Color);
        Title = StorylineLocalization.GetMissionTitle(mission);
        ChapterTitle = StorylineLocalization.GetMissionChapterTitle(mission);
        ChapterName = StorylineLocalization.GetMissionChapterName(mission);
        Name = StorylineLocalization.GetMissionName(mission);
        Sprite = StorylineSprites.GetMissionBadgeSprite(mission);
        IsFinished = milestone.IsFinished;
        IsStarted = IsFinished || milestone.MissionCompletion == StorylineMissionCompletion.Started;
        if (IsStarted && CountLines(mission.Intro) > 0)
            IntroMessages.Add(GetMessage(true, mission.Uid, 1));
        if (IsFinished && CountLines(mission.Outro) is > 0 and var last)
            OutroMessages.Add(GetMessage(false, mission.Uid, last));
        IsUnlocked = milestone.IsUnlocked;
        Advice = IsUnlocked ? StorylineLocalization.GetMissionPlaceText(mission) : StorylineLocalization.GetMissionLockText();
        Rewards = [.. GetCertainRewards(player, mission, pipeline.Time).Select(item => new StorylineMissionRewardViewModel(player, item))];
    }

    public string ShortTitle { get; }

    public Color Color { get; }

    public string Title { get; }

    public string ChapterTitle { get; }

    public string ChapterName { get; }

    public string Name { get; }

    public Sprite? Sprite { get; }

    public bool IsUnlocked { get; }

    public bool IsStarted { get; }

    public bool IsFinished { get; }

    /// <summary>How to come to play it.</summary>
    public string Advice { get; }

    public List<StorylineMissionMessageViewModel> IntroMessages { get; } = [];

    public List<StorylineMissionMessageViewModel> OutroMessages { get; } = [];

    public List<StorylineMissionRewardViewModel> Rewards { get; }

    /// <summary>
    /// How many cards of each rarity, and what always lies in the chest. Which cards they are, and what luck adds, changes with
    /// every new card that the player can find until he wins.
    /// </summary>
    private static IEnumerable<ItemModel> GetCertainRewards(PlayerModel player, StorylineChapterMission mission, long time)
    {
        var items = player.StorylineProgress!.GetMissionGachaSimulated(Ged.Instance, player, mission, time)?.Items ?? [];
        var always = Ged.Instance.FindGacha(mission.GachaName, mission.GachaLevel)?.DropItem ?? [];
        var cards = items.Where(item => Ged.Instance.Get<Item>(item.Id).Category == ItemCategory.Collectible)
            .GroupBy(item => Ged.Instance.Get<Item>(item.Id).Rarity).Select(same => new ItemModel { Id = same.First().Id, Amount = same.Sum(item => item.Amount) });
        return cards.Concat(items.Where(item => always.Exists(drop => drop.Item.Id == item.Id)));
    }

    private static int CountLines(string? script)
    {
        var interpreter = new DialogueInterpreter();
        interpreter.AddScript(script, keepInvalidInstructions: false);
        return Enumerable.Range(0, interpreter.InstructionCount).Count(i => interpreter.GetInstruction(i).Code == DialogueInstructionCode.ShowStorylineMessageBox);
    }

    private static StorylineMissionMessageViewModel GetMessage(bool intro, int uid, int number)
    {
        StorylineLocalization.GetMissionDialogueMessage(intro, uid, number, out _, out var message);
        return new StorylineMissionMessageViewModel($"\"{message}\"");
    }
}
