using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>Something that <see cref="Editing"/> can change, such as a placed thing or a bone. It sets its own limits.</summary>
public interface IEditable
{
    EditTools Tools { get; }

    IReadOnlyList<Pattern> Patterns => [];

    bool Exists { get; }

    Vector3 Middle { get; }

    /// <summary>The axes for moving and turning.</summary>
    Quaternion Axes { get; }

    /// <summary>The present form in the world. A new form is changed to the nearest one within the limits.</summary>
    Form Form { get; set; }

    /// <summary>The thing's transform if it hangs on something that may move, such as a bone; null if it stands in the world.</summary>
    Transform? Hanging => null;

    /// <summary>The present form, relative to what the thing hangs on. It doesn't change when that object moves, so it can be stored.</summary>
    Form Own => Hanging is { } it ? Form with { Place = it.LocalPosition, Turn = it.LocalRotation } : Form;

    /// <summary>Called when a change is complete.</summary>
    void Settle();

    /// <summary>Converts a form like <see cref="Own"/> into one relative to the world.</summary>
    Form Seen(Form own) => Hanging?.Parent is { } under ? own with { Place = under.Point(own.Place), Turn = under.Rotation * own.Turn } : own;
}
