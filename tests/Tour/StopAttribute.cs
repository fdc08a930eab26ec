namespace Kobura.Tour;

/// <summary>Marks <c>static void Name(Guide guide)</c> as a stop of the tour. It begins in the start menu and may end anywhere.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class StopAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
