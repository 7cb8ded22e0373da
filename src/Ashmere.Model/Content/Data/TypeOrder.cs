namespace Ashmere.Model.Content.Data;

/// <summary>The kinds of members that rows have, in the order in which a bundle lists them.</summary>
public enum TypeOrder
{
    Long = 0,
    String = 1,
    FixedPoint = 2,
    Int = 3,
    Bool = 4,
    Byte = 5,
    Reference = 6,
}
