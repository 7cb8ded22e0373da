using System.Reflection;
using System.Text;

/// <summary>Reads and writes one member of an object. Its errors are what a developer sees when a binding breaks.</summary>
public static class MemberAccessExtensions
{
    private const int MostTraceLines = 4;

    /// <summary>The public member of that name. Nearly all are properties, and to look among the methods as well takes five times as long.</summary>
    public static MemberInfo? FindMember(this Type type, string name) =>
        type.GetMember(name, MemberTypes.Property | MemberTypes.Field, BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public).FirstOrDefault()
        ?? type.GetMember(name).FirstOrDefault();

    public static object? GetValue(this MemberInfo memberInfo, object? target)
    {
        if (target == null)
            throw new ArgumentNullException(nameof(target), $"Member info is for member {memberInfo.Name} of {memberInfo.DeclaringType}");
        try
        {
            return memberInfo switch
            {
                PropertyInfo property => property.GetValue(target),
                FieldInfo field => field.GetValue(target),
                _ => throw new InvalidOperationException($"Cannot extract value using {memberInfo.GetType().FullName}"),
            };
        }
        catch (Exception error)
        {
            throw ReadFailure(memberInfo, target, error);
        }
    }

    public static void SetValue(this MemberInfo memberInfo, object target, object? newValue)
    {
        switch (memberInfo)
        {
            case PropertyInfo property:
                property.SetValue(target, newValue, BindingFlags.DoNotWrapExceptions, null, null, null);
                break;
            case FieldInfo field:
                field.SetValue(target, newValue);
                break;
            default:
                throw new InvalidOperationException($"Cannot set value using {memberInfo.GetType().FullName}");
        }
    }

    internal static Exception ReadFailure(MemberInfo member, object target, Exception error)
    {
        var text = new StringBuilder($"Getting value for {target.GetType().FullName} field {member.Name} failed. Inner exception messages: \n");
        for (var inner = error; inner != null; inner = inner.InnerException)
        {
            text.Append("- ").Append(inner.Message).Append('\n');
            foreach (var line in (inner.StackTrace ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries).Take(MostTraceLines))
                text.Append("  ").Append(line).Append('\n');
        }

        return new Exception(text.ToString());
    }
}
