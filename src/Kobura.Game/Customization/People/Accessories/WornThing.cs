using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Something to wear over clothes and hair.</summary>
/// <param name="Piece">Such as "backpack", for the template "accessories/backpack".</param>
/// <param name="Color">Without one it has its own colours.</param>
public sealed record WornThing(string Piece, Color? Color = null)
{
    /// <summary>Where it is worn; two things in one place take turns.</summary>
    public string Place { get; init; } = Piece;
}
