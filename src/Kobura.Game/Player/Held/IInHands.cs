using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// A thing that can keep an avatar's hands busy: a tool, a cart, a friend or reins. A component of an avatar with this interface is
/// found automatically. Keys, hints, menu buttons and the gamepad use the thing with the highest rank.
/// </summary>
public interface IInHands
{
    /// <summary>0 if there is nothing to use.</summary>
    int Rank { get; }

    /// <summary>
    /// The names of the keys' actions and their present texts: "Strike" uses the thing, "MenuDROP" puts it down. Return the same list until a text
    /// changes.
    /// </summary>
    IReadOnlyList<(string Action, string Text)> Keys { get; }

    void Use();

    void PutDown();

    /// <summary>Shows a thing in the hands of another player's avatar. False if it isn't a thing of this kind.</summary>
    bool Receive(SceneObject thing) => false;

    /// <summary>Whether the thing is used on a target ahead. The avatar's head must not hide the target.</summary>
    bool LooksAhead => false;

    /// <summary>Whether the thing is used repeatedly while the key is held.</summary>
    bool GoesOn => false;

    /// <summary>Whether the player is still learning to use the thing. All key hints show while this is true.</summary>
    bool IsNew => false;

    /// <summary>The page of the action menu for the thing; empty for none.</summary>
    string Page => "";
}
