namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The verdicts on a guild's texts.</summary>
public sealed class UpdateGuildProfanityStatusCommand : ModelCommand
{
    public Guid GuildId;
    public ProfanityStatus NameProfanityStatus;
    public ProfanityStatus TagProfanityStatus;
    public ProfanityStatus DescriptionProfanityStatus;

    public override void Execute(ModelCommandContext context) => context.PublishCommand(
        GuildId,
        new UpdateGuildProfanityStatusSharedCommand
        {
            NameProfanityStatus = NameProfanityStatus,
            TagProfanityStatus = TagProfanityStatus,
            DescriptionProfanityStatus = DescriptionProfanityStatus,
        });
}
