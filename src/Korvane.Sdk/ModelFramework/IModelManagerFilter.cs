namespace Korvane.Sdk.ModelFramework;

/// <summary>A hook that may replace commands before they run and the primary model when it is loaded.</summary>
public interface IModelManagerFilter
{
    IModelCommand FilterModelCommand(IModelCommand command, ModelCommandContext context, IPrimaryModel primaryModel);

    IPrimaryModel FilterPrimaryModelLoad(IPrimaryModel model);
}
