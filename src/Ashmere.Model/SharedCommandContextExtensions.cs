namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

internal static class SharedCommandContextExtensions
{
    /// <summary>The model that the command runs on; null, with a word in the log, when it isn't of that type.</summary>
    internal static T? GetModel<T>(this SharedCommandContext context, string commandName) where T : SharedModel
    {
        if (context.SharedModel is T model)
            return model;
        context.VexoContext.LoggingService.Error(() =>
            $"{commandName}: Public id: {context.PublicId} Shared model id: {context.SharedModelId} "
            + $"Sender id:{context.SenderId} Shared model is wrong type ");
        return null;
    }
}
