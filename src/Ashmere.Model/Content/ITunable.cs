namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>A row with one value of each kind; readers take the one of the type they ask for.</summary>
internal interface ITunable
{
    string StringValue { get; }

    int IntValue { get; }

    long LongValue { get; }

    bool BoolValue { get; }

    FixedPoint FixedPointValue { get; }
}
