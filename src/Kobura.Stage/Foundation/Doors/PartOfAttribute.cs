namespace Kobura.Stage;

/// <summary>Has a component or a screen come by itself wherever there is such a <see cref="Home"/>. Nothing else need name it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PartOfAttribute(Home home) : Attribute
{
    public Home Home { get; } = home;

    /// <summary>The lower come first; screens that come later lie above.</summary>
    public int Order { get; init; }
}
