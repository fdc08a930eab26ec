using System.Numerics;
using Kobura.Engine;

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

    /// <summary>The thing itself, if it hangs on something that may move, such as a bone; null if it stands in the world.</summary>
    Transform? Hanging => null;

    /// <summary>As it is now, seen from what it hangs on. This is what can be kept for later, see <see cref="Seen"/>.</summary>
    Form Own => Hanging is { } it ? Form with { Place = it.LocalPosition, Turn = it.LocalRotation } : Form;

    /// <summary>The player has let go: its present form counts.</summary>
    void Settle();

    /// <summary>A form like <see cref="Own"/>, seen from the world.</summary>
    Form Seen(Form own) => Hanging?.Parent is { } under ? own with { Place = under.Point(own.Place), Turn = under.Rotation * own.Turn } : own;
}
