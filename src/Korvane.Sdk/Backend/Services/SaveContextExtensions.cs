namespace Vexo.Sdk;

public static class SaveContextExtensions
{
    /// <summary>Stores the models together where the context can do that, otherwise one after the other.</summary>
    public static void SaveModels(this ISaveContext context, IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        if (context is IBatchSaveContext batch)
        {
            batch.SaveModels(models);
            return;
        }

        foreach (var (id, data) in models)
        {
            if (id.Length == 0)
                context.SaveModel(data);
            else
                context.SaveModel(id, data);
        }
    }
}
