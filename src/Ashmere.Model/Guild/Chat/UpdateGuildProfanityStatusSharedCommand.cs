namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UpdateGuildProfanityStatusSharedCommand : SharedCommand
{
    public ProfanityStatus NameProfanityStatus;
    public ProfanityStatus TagProfanityStatus;
    public ProfanityStatus DescriptionProfanityStatus;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        Judge(ref guild.Name, ref guild.NameProfanityStatus, NameProfanityStatus, NameGenerationHelpers.GenerateDefaultGroupName);
        Judge(ref guild.Tag, ref guild.TagProfanityStatus, TagProfanityStatus, NameGenerationHelpers.GenerateDefaultGroupTag);
        Judge(
            ref guild.Description,
            ref guild.DescriptionProfanityStatus,
            DescriptionProfanityStatus,
            NameGenerationHelpers.GenerateDefaultGroupDescription);
        guild.PublishDiscovery(context);

        // A text is judged once. Otherwise any member could take the guild's name away.
        void Judge(ref string text, ref ProfanityStatus status, ProfanityStatus verdict, Func<Guid, string> generateText)
        {
            if (status != ProfanityStatus.Unchecked)
                return;
            status = verdict;
            if (verdict == ProfanityStatus.Profane)
                text = generateText(context.SharedModelId);
        }
    }
}
