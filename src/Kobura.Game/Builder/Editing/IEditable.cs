using System.Numerics;

namespace Kobura.Game.Builder;

/// <summary>Something that <see cref="Editing"/> can change: a placed thing, a bone. It brings its own limits.</summary>
public interface IEditable
{
    EditTools Tools { get; }

    /// <summary>What can be laid on it.</summary>
    IReadOnlyList<Pattern> Patterns => [];

    /// <summary>False once it is gone.</summary>
    bool Exists { get; }

    /// <summary>Where its handles are.</summary>
    Vector3 Middle { get; }

    /// <summary>The axes along which it is moved and about which it is turned.</summary>
    Quaternion Axes { get; }

    /// <summary>As it is now, seen from the world. It takes on the nearest form that its limits allow.</summary>
    Form Form { get; set; }

    /// <summary>The player has let go: its present form counts.</summary>
    void Settle();
}
