using System.Numerics;

namespace Kobura.Game.Start;

/// <summary>Positions are in units of the interface.</summary>
public interface IAvatarBrush
{
    /// <summary>Returns false if there is nothing to paint on.</summary>
    bool Press(Vector2 at);

    void Drag(Vector2 at);

    void Release();
}
