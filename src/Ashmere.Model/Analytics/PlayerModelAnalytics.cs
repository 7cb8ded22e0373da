namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class PlayerModelAnalytics(PlayerModel player)
    : Analyzable<PlayerModel, PlayerModelAnalytics.Reported>(player)
{
    protected override Reported GetCopy(PlayerModel actual) => new(
        actual.Level,
        actual.GuildId,
        actual.GuildQuestModelId,
        actual.CurrentWeaponId,
        actual.CurrentCompanionId,
        actual.CurrentThrowableId);

    protected override void RecordSnapshot()
    {
        recordable.RecordField(Properties.Level, actual.Level);
        recordable.RecordField(Properties.GuildId, actual.GuildId);
        recordable.RecordField(Properties.GuildQuestModelId, actual.GuildQuestModelId);
        recordable.RecordField(Properties.WeaponId, actual.CurrentWeaponId);
        recordable.RecordField(Properties.CompanionId, actual.CurrentCompanionId);
        recordable.RecordField(Properties.ThrowableId, actual.CurrentThrowableId);
    }

    protected override void RecordChange()
    {
        recordable.RecordChange(Properties.Level, copy.Level, actual.Level);
        recordable.RecordChange(Properties.GuildId, copy.GuildId, actual.GuildId);
        recordable.RecordChange(Properties.GuildQuestModelId, copy.GuildQuestModelId, actual.GuildQuestModelId);
        recordable.RecordChange(Properties.WeaponId, copy.WeaponId, actual.CurrentWeaponId);
        recordable.RecordChange(Properties.CompanionId, copy.CompanionId, actual.CurrentCompanionId);
        recordable.RecordChange(Properties.ThrowableId, copy.ThrowableId, actual.CurrentThrowableId);
    }

    /// <summary>A session has one player.</summary>
    protected override bool HasObject(PlayerModel other) => true;

    protected override int HashCode() => 1;

    public readonly record struct Reported(
        ushort Level, Guid GuildId, Guid GuildQuestModelId, string? WeaponId, string? CompanionId, string? ThrowableId);

    public static class Properties
    {
        public const string Level = "level";
        public const string GuildId = "guild_id";
        public const string GuildQuestModelId = "guild_quest_model_id";
        public const string WeaponId = "weapon_id";
        public const string CompanionId = "companion_id";
        public const string ThrowableId = "throwable_id";
    }
}
