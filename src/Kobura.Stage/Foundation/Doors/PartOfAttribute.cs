namespace Kobura.Stage;

/// <summary>A component or screen with this mark is added by itself to each <see cref="Home"/> of that kind. No other code has to name it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PartOfAttribute(Home home) : Attribute
{
    public Home Home { get; } = home;

    /// <summary>Parts with a lower number are added first. A screen that is added later lies above the earlier ones.</summary>
    public int Order { get; init; }
}
