namespace Kobura.Stage;

/// <summary>The marked component or screen is added automatically to everything that <see cref="Home"/> names.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PartOfAttribute(Home home) : Attribute
{
    public Home Home { get; } = home;

    /// <summary>
    /// Parts with a lower number are added first. Of two screens with the same <c>Screen.Order</c>, the one that is added later lies above.
    /// </summary>
    public int Order { get; init; }
}
