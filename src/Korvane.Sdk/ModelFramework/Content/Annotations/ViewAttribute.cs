/*
 * Adds one named view to the schema's shared list of views. The order comes from an OrderMethod or
 * from a list of names, depending on the constructor or the properties set.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>A list in the editor that shows the content in an order of its own.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ViewAttribute : Attribute, IJsonSchemaWriter
{
    public ViewAttribute()
    {
    }

    public ViewAttribute(string name, OrderMethod orderMethod, bool descend)
    {
        Name = name;
        OrderMethod = orderMethod;
        Descend = descend;
    }

    /// <summary>
    /// Leaves OrderMethod at Custom, so the schema carries "Custom" beside the orderBy list.
    /// </summary>
    public ViewAttribute(string name, string[] orderBy, bool descend)
    {
        Name = name;
        OrderBy = orderBy;
        Descend = descend;
    }

    public string? Name { get; set; }

    public OrderMethod OrderMethod { get; set; } = OrderMethod.Custom;

    public string[]? OrderBy { get; set; }

    public bool Descend { get; set; }

    /// <summary>
    /// The member only carries the annotation: neither it nor the type enters the view, and views
    /// from several members add up in one array.
    /// </summary>
    public void WriteDefinition(JObject schemaObject, Type contentType, MemberInfo? memberInfo)
    {
        var view = new JObject { ["name"] = Name, ["orderMethod"] = OrderMethod.ToString() };
        if (OrderBy is { Length: > 0 })
            view["orderBy"] = new JArray(OrderBy);
        if (Descend)
            view["descend"] = true;
        schemaObject.GetOrAddArray("views").Add(view);
    }
}

/// <summary>
/// Views store the member's name, not its number, so renaming a member changes the generated
/// schema.
/// </summary>
public enum OrderMethod
{
    Custom = 0,
    CreateTime = 1,
    ModifyTime = 2,
    ABTest = 3,
    Segmentation = 4,
    EndTime = 5,
}
