namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;
using Korvane.Sdk.Math;
using Vexo.Sdk;

/// <summary>What members' games do for the guild, because nobody else looks after it.</summary>
public sealed partial class GuildController
{
    private const int ProfanityPollMs = 500;

    /// <summary>Since the player was last without a guild.</summary>
    private bool _hasSentProfanityCheck;

    private FrameRoutine? _profanityCheckRoutine;

    /// <summary>Removes members who don't show up any more, and replaces such a leader. Answers whether there is anybody.</summary>
    public bool HandleInactives(PlayerInfoController playerController)
    {
        if (Guild is not { } guild || !IsEnabled(GameFeature.GuildInactivityHandling))
            return false;

        var kick = Ged.Instance.GetConfig<long>("Guild.Inactivity.DurationUntilMemberAutokick");
        var demote = Ged.Instance.GetConfig<long>("Guild.Inactivity.DurationUntilLeaderDemotion");
        Dictionary<Guid, InactiveGuildMemberHandling> handling = [];
        foreach (var member in guild.Members.Keys.Where(member => !IsCurrentPlayer(member)))
        {
            var idle = Pipeline.Time - guild.GetLastActiveTime(member);
            if (idle >= kick)
                handling[member] = InactiveGuildMemberHandling.Kick;
            else if (idle >= demote && guild.IsLeader(member))
                handling[member] = InactiveGuildMemberHandling.Demote;
        }

        if (handling.Count == 0)
            return false;

        playerController.GetPlayerInfos([.. handling.Keys], (_, infos) =>
        {
            var speaks = IsEnabled(GameFeature.GuildInactivityMessages);
            var members = infos.Where(info => handling.ContainsKey(info.PlayerId))
                .Select(info => new InactiveGuildMember { Id = info.PlayerId, InboxId = info.InboxId, Handling = handling[info.PlayerId] })
                .ToLookup(member => guild.IsLeader(member.Id));
            Pipeline.ExecuteCommand(new HandleGuildInactivityCommand(Player)
            {
                InactiveLeader = members[true].FirstOrDefault(),
                InactiveMembers = [.. members[false]],
                DemotionMessage = speaks ? Text("Guild.Inactivity.Demotion") : null,
                AutokickMessage = speaks ? Text("Guild.Inactivity.Autokick") : null,
            });
        });
        return true;
    }

    /// <summary>How lively the guild looks to those who search for one.</summary>
    public void UpdateDiscoverableValue(PlayerInfoController playerController)
    {
        if (Guild is not { } guild
            || !IsEnabled(GameFeature.GuildDiscoverableValue)
            || Pipeline.Time - guild.LastDiscoverableValueUpdateTimestamp < Ged.Instance.GetConfig<long>("Guild.DiscoverableValue.UpdateInterval"))
            return;

        playerController.GetMultipleDiscoveriesUncached(guild.Members.Keys, infos =>
        {
            int[] levels = [.. infos.Values.Select(info => info.Level).Order()];
            if (levels.Length == 0)
                return;
            var middle = levels.Length / 2;
            var median = levels.Length % 2 == 1 ? levels[middle] : (FixedPoint)(levels[middle - 1] + levels[middle]) / 2;
            Pipeline.ExecuteCommand(new UpdateGuildDiscoverableValueCommand(Player, levels[0], median, levels[^1], Localization.Instance.CurrentLanguage));
        });
    }

    private void StartProfanityCheck(GuildModel guild)
    {
        if (guild.IsTutorialGuild || !guild.IsProfanityStatusUnknown || _hasSentProfanityCheck)
            return;
        _hasSentProfanityCheck = true;
        if (IsEnabled(GameFeature.ProfanityFiltering))
            _profanityCheckRoutine = FrameRoutineRunner.Instance.StartRoutine(CheckGuildForProfanity(GuildId, guild));
    }

    private void StopProfanityCheck()
    {
        _hasSentProfanityCheck = false;
        _profanityCheckRoutine?.Stop();
    }

    private IEnumerator CheckGuildForProfanity(Guid guildId, GuildModel guild)
    {
        using var checker = new ProfanityChecker(Pipeline);
        var name = Check(ModerationValueType.Name, guild.Name, "Name");
        var tag = Check(ModerationValueType.Text, guild.Tag, "Tag");
        var description = Check(ModerationValueType.Text, guild.Description, "Description");
        checker.Dispatch();
        while (!checker.IsFinished)
        {
            yield return Wait.Seconds(ProfanityPollMs / 1000.0);
            checker.Poll(ProfanityPollMs);
        }

        if (name.Verdict == ProfanityStatus.Unchecked && tag.Verdict == ProfanityStatus.Unchecked && description.Verdict == ProfanityStatus.Unchecked)
            yield break;
        Pipeline.ExecuteCommand(new UpdateGuildProfanityStatusCommand
        {
            GuildId = guildId, NameProfanityStatus = name.Verdict, TagProfanityStatus = tag.Verdict, DescriptionProfanityStatus = description.Verdict,
        });

        ProfanityCheck Check(ModerationValueType type, string text, string what)
        {
            var check = new ProfanityCheck(type, text, ProfanityCheckHelper.AutodetectLanguage, Ged.Instance.GetConfig<long>($"ProfanityFiltering.Guild.{what}Timeout"));
            checker.Add(check);
            return check;
        }
    }

    /// <summary>The guild's list of banned players is younger than the first bans.</summary>
    private void CheckBannedMembersList(GuildModel guild)
    {
        if (!SocialHelpers.IsGuildUnbanningEnabled(Player, Ged.Instance))
            return;
        var missing = guild.FilterAlreadyOnCurrentBannedMembersList(guild.GetListOfRecentlyBannedMembers());
        if (missing.Count == 0)
            return;
        _playerInfoController.GetPlayerInfos(missing, (_, infos) => Pipeline.ExecuteCommand(new UpdateBannedMembersListCommand(
            Player, GuildId, [.. missing.Zip(infos).Where(pair => pair.Second.InboxId != Guid.Empty).Select(pair => pair.First)])));
    }
}
