namespace Korvane.Sdk.Serializers;

using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>
/// Lets only members take part that can be set, so computed members are never written.
/// Its contracts are shared by all reads and writes, since building them costs a thousand times more than a small read;
/// a read that wants its models listed passes a <see cref="ModelCapture"/> as its context.
/// </summary>
internal sealed class ModelContractResolver : DefaultContractResolver
{
    protected override JsonContract CreateContract(Type objectType)
    {
        var contract = base.CreateContract(objectType);
        if (typeof(ModelRef).IsAssignableFrom(objectType))
            contract.OnDeserializedCallbacks.Add(
                static (reference, context) => (context.Context as ModelCapture)?.ModelRefs.Add((ModelRef)reference));
        if (typeof(IModel).IsAssignableFrom(objectType))
            contract.OnDeserializedCallbacks.Add(
                static (model, context) => (context.Context as ModelCapture)?.Models.Add((IModel)model));
        return contract;
    }

    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        [.. base.CreateProperties(type, memberSerialization).Where(property => property.Writable)];
}
