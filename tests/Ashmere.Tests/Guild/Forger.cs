namespace Ashmere.Tests.Guild;

using System.Collections;
using System.Reflection;

/// <summary>Fills commands with whatever their sender could know of others.</summary>
internal sealed class Forger(Random random, PlayerModel player, Guid[] knownIds, string[] knownTexts)
{
    private const int MaxDepth = 4;

    /// <summary>All that a player's game may send.</summary>
    public static List<Type> Commands { get; } =
    [
        .. typeof(PlayerModel).Assembly.GetTypes().Where(type =>
            type.IsSubclassOf(typeof(ModelCommand)) && !type.IsSubclassOf(typeof(TrustedCommand))
            && !type.IsAbstract && type.GetConstructor([]) != null),
    ];

    public IModelCommand Create(Type command) => (IModelCommand)Create(command, 0)!;

    private object? Create(Type type, int depth)
    {
        if (type == typeof(ModelRef<PlayerModel>))
            return new ModelRef<PlayerModel>(player);
        if (type == typeof(Guid))
            return knownIds[random.Next(knownIds.Length)];
        if (type == typeof(string))
            return knownTexts[random.Next(knownTexts.Length)];
        if (type == typeof(bool))
            return random.Next(2) == 0;
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(random.Next(Enum.GetValues(type).Length));
        if (type.IsPrimitive)
            return Convert.ChangeType(random.Next(100), type);
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Create(inner, depth);
        if (depth > MaxDepth || type.IsAbstract || type.IsSubclassOf(typeof(ModelRef)) || typeof(IDictionary).IsAssignableFrom(type))
            return null;
        if (type.IsArray)
        {
            var items = Array.CreateInstance(type.GetElementType()!, random.Next(3));
            for (var i = 0; i < items.Length; i++)
                items.SetValue(Create(type.GetElementType()!, depth + 1), i);
            return items;
        }

        if (!type.IsValueType && type.GetConstructor([]) == null)
            return null;
        var value = Activator.CreateInstance(type)!;
        if (value is IList list && type.IsGenericType)
            for (var count = random.Next(3); count > 0; count--)
                list.Add(Create(type.GetGenericArguments()[0], depth + 1));
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!field.IsInitOnly && Create(field.FieldType, depth + 1) is { } content)
                field.SetValue(value, content);
        return value;
    }
}
