namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives the guild the texts of one that has chosen none.</summary>
public sealed class ForceGuildInfoChangeSharedCommand : ISharedCommand
{
    /// <summary>For whoever reads the command on its way.</summary>
    public Guid GuildId;

    public bool ResetName;
    public bool ResetTag;
    public bool ResetDescription;

    public void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(ForceGuildInfoChangeSharedCommand)) is not { } guild)
            return;
        if (ResetName)
        {
            guild.NameProfanityStatus = ProfanityStatus.Profane;
            guild.Name = NameGenerationHelpers.GenerateDefaultGroupName(context.SharedModelId);
        }

        if (ResetTag)
        {
            guild.TagProfanityStatus = ProfanityStatus.Profane;
            guild.Tag = NameGenerationHelpers.GenerateDefaultGroupTag(context.SharedModelId);
        }

        if (ResetDescription)
        {
            guild.DescriptionProfanityStatus = ProfanityStatus.Profane;
            guild.Description = NameGenerationHelpers.GenerateDefaultGroupDescription(context.SharedModelId);
        }

        guild.PublishDiscovery(context);
    }
}
