/*
 * Checks how content annotations become a JSON schema and how they validate values. The nested
 * Offer type combines the annotations with members that must be left out, and its schema is
 * compared with a complete expected document. A separate table runs single validators against
 * single values.
 */
namespace Korvane.Sdk.Tests.ModelFramework.Content;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework.Content.Annotations;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

public sealed class AnnotationTests
{
    [ContentType("Offers", "Shop", "shop/{id}", useContainer: false)]
    public sealed class Offer
    {
        [Required]
        [StringValidation(3, 20)]
        public string Name { get; set; } = "";

        /// <summary>
        /// The attribute brings a private field into the schema under its JSON name, and the view
        /// has to order by that same name.
        /// </summary>
        [JsonProperty("price")]
        [NumberRange(0L, 10L)]
        [View("Cheapest", ["price"], descend: true)]
        private FixedPoint _price = 1;

        [DefaultValue(Value = 5)]
        public Kind Kind;

        public List<int>? Amounts;

        /// <summary>
        /// Nothing annotates this member, and Validate must report it as lacking a
        /// MemberPresentationAttribute.
        /// </summary>
        public DateTime Start;

        [JsonIgnore]
        public int Ignored;

        /// <summary>
        /// A public getter is not enough: with a private setter the property stays out of the
        /// schema.
        /// </summary>
        public int Hidden { get; private set; }

        public FixedPoint GetPrice() => _price;
    }

    /// <summary>
    /// The gap between 0 and 5 shows that the schema carries the numeric values of the names and
    /// not their positions.
    /// </summary>
    public enum Kind
    {
        A = 0,
        B = 5,
    }

    [Fact]
    public void A_content_type_describes_itself()
    {
        var schema = new JObject();
        typeof(Offer).GetAttribute<ContentTypeAttribute>()!.WriteDefinition(schema, typeof(Offer), null);

        const string offer = "Korvane.Sdk.Tests.ModelFramework.Content.AnnotationTests+Offer";
        // Double braces insert values here, so single ones can stay plain JSON. Enum constants are
        // written as strings, while the default value 5 is a number.
        var expected = JObject.Parse($$"""
            {
              "definitions": {},
              "$schema": "http://json-schema.org/draft-07/schema#",
              "$id": "#{{offer}}",
              "type": "object",
              "x-type-name": "{{offer}}",
              "x-use-container": false,
              "title": "Offers",
              "required": ["Name"],
              "x-generated-with": "Korvane.Sdk.ModelFramework",
              "settings": { "group": "Shop", "pathTemplate": "shop/{id}" },
              "properties": {
                "Name": {
                  "$id": "#/properties/Name", "type": "string", "x-type-name": "System.String", "settings": {},
                  "minLength": 3, "maxLength": 20
                },
                "Kind": {
                  "$id": "#/properties/Kind", "type": "number", "x-type-name": "{{offer.Replace("Offer", "Kind")}}", "x-enum": true,
                  "oneOf": [{ "const": "0", "title": "A" }, { "const": "5", "title": "B" }], "settings": {}, "default": 5
                },
                "Amounts": {
                  "$id": "#/properties/Amounts", "type": "array", "x-type-name": "{{typeof(List<int>).FullName}}",
                  "contains": { "type": "number", "x-type-name": "System.Int32" }, "settings": {}
                },
                "Start": { "$id": "#/properties/Start", "type": "object", "x-type-name": "System.DateTime", "settings": {} },
                "price": {
                  "$id": "#/properties/price", "type": "number", "x-type-name": "Korvane.Sdk.Math.FixedPoint",
                  "settings": { "FractionBits": 16 }, "min": 0, "max": 10
                }
              },
              "views": [{ "name": "Cheapest", "orderMethod": "Custom", "orderBy": ["price"], "descend": true }]
            }
            """);
        // The properties are compared in sorted order, then removed from both sides. What remains
        // is compared as text, so there the order of keys counts.
        Assert.Equal(Sort(expected["properties"]!), Sort(schema["properties"]!));
        expected.Remove("properties");
        schema.Remove("properties");
        Assert.Equal(expected.ToString(), schema.ToString());

        // Fields and properties come from the platform in an order of its own.
        static string Sort(JToken properties) =>
            string.Join('\n', properties.Children<JProperty>().OrderBy(property => property.Name, StringComparer.Ordinal));
    }

    [Fact]
    public void Members_that_lack_a_required_annotation_are_found()
    {
        var missing = Assert.Single(ContentTypeAttribute.Validate(typeof(Offer)));
        Assert.Equal((nameof(Offer.Start), typeof(MemberPresentationAttribute)), (missing.Member.Name, missing.AttributeType));
    }

    /// <summary>
    /// A null reason means that the value is valid. Whole limits ignore a fraction, so 10.9 passes
    /// a maximum of 10 while 11 fails. The type of the limits in use decides the check: with long
    /// limits, MinDouble = 5 has no effect and -1 is measured against 0. A validator built from a
    /// pattern lets "aaa" through despite MaxLength = 1. A char is refused although C# can convert
    /// it to a number.
    /// </summary>
    public static TheoryData<IContentValidator, object?, string?> Values => new()
    {
        { new RequiredAttribute(), "x", null },
        { new RequiredAttribute(), "", "Value is null or empty" },
        { new RequiredAttribute(), 5, "String value required" },
        { new StringValidationAttribute(3, 5), "sixsix", "Length must be at most 5" },
        { new StringValidationAttribute(3, 5), "to", "Length must be at least 3" },
        { new StringValidationAttribute("^a+$") { MaxLength = 1 }, "aaa", null },
        { new StringValidationAttribute("^a+$"), "b", "Value does not match regular expression ^a+$" },
        { new NumberRangeAttribute(0L, 10L), (FixedPoint)10.9, null },
        { new NumberRangeAttribute(0L, 10L), (FixedPoint)11, "Value may not be greater than 10" },
        { new NumberRangeAttribute(0L, 10L) { MinDouble = 5 }, -1, "Value may not be less than 0" },
        { new NumberRangeAttribute(0.5, 1.5), 0.25f, "Value may not be less than 0.5" },
        { new NumberRangeAttribute(0.5, 1.5), ulong.MaxValue, "Value may not be greater than 1.5" },
        { new NumberRangeAttribute(), 'c', "Value must be numeric type" },
        { new NumberRangeAttribute(), null, "Value is null" },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Values_are_checked(IContentValidator validator, object? value, string? reason) =>
        Assert.Equal(reason, validator.Validate(value));
}
