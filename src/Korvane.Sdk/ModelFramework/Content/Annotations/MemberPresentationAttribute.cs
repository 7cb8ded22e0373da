namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>How the editor shows a member. A date has to say which parts of it count.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
[RequiredForTypes(typeof(DateTime))]
public sealed class MemberPresentationAttribute : Attribute, IJsonSchemaPropertyWriter
{
    public MemberPresentationType PresentationType { get; set; } = MemberPresentationType.Custom;

    public bool AllowDragAndDrop { get; set; }

    public void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo) =>
        propertyObject["settings"]!["presentationType"] = PresentationType.ToString();
}

public enum MemberPresentationType
{
    Custom = 0,
    Date = 1,
    Time = 2,
    DateTime = 3,
}
