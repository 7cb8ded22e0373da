namespace Ashmere.Model.Tests;

using System.Collections;
using System.Reflection;
using System.Text;
using Newtonsoft.Json;

public sealed class PlayerModelTests
{
    private int _number;

    /// <summary>A record that can't be read back would cost players their save.</summary>
    [Theory]
    [InlineData(typeof(PlayerModel))]
    [InlineData(typeof(ShopModel))]
    public void Every_field_survives_a_save(Type type)
    {
        var serializer = new Korvane.Sdk.Serializers.JsonSerializer();
        var model = Fill(type)!;
        var saved = serializer.SerializeWithType(model);
        var text = Encoding.UTF8.GetString(saved);

        Assert.Equal(text, Encoding.UTF8.GetString(serializer.SerializeWithType(serializer.DeserializeWithType(saved)!)));
        Assert.DoesNotContain("null", text);
    }

    private object? Fill(Type type)
    {
        _number++;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return $"text{_number}";
        if (type == typeof(bool))
            return true;
        if (type == typeof(Guid))
            return new Guid(_number, 0, 0, new byte[8]);
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1);
        if (type.IsPrimitive)
            return Convert.ChangeType(_number % 100, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Fill(type.GetElementType()!), 0);
            return array;
        }

        var constructor = type.GetConstructors().MinBy(constructor => constructor.GetParameters().Length);
        var value = constructor == null || type.IsValueType
            ? Activator.CreateInstance(type)!
            : constructor.Invoke([.. constructor.GetParameters().Select(parameter => Fill(parameter.ParameterType))]);
        if (value is IDictionary map)
            map.Add(Fill(type.GetGenericArguments()[0])!, Fill(type.GetGenericArguments()[1]));
        else if (value is IList list)
            list.Add(Fill(type.GetGenericArguments()[0]));
        else
            foreach (var member in GetMembers(type))
                if (member is FieldInfo field)
                    field.SetValue(value, Fill(field.FieldType));
                else if (member is PropertyInfo property)
                    property.SetValue(value, Fill(property.PropertyType));
        return value;
    }

    private static IEnumerable<MemberInfo> GetMembers(Type type) =>
        type.GetMembers(BindingFlags.Public | BindingFlags.Instance).Where(member =>
            member.GetCustomAttribute<JsonIgnoreAttribute>() == null
            && member is FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true, SetMethod.IsPublic: true });
}
