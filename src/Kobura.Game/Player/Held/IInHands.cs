using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>A part of an avatar that keeps its hands busy, such as a tool or a cart. The keys use the part with the highest rank.</summary>
public interface IInHands
{
    /// <summary>0 if there is nothing to use.</summary>
    int Rank { get; }

    /// <summary>
    /// Actions of keys and their texts: "Strike" uses the thing, "MenuDROP" puts it down. Return the same list until a text changes.
    /// </summary>
    IReadOnlyList<(string Action, string Text)> Keys { get; }

    void Use();

    void PutDown();

    /// <summary>Shows a thing in the hands of another player's avatar. False if it isn't a thing of this kind.</summary>
    bool Receive(SceneObject thing) => false;

    /// <summary>Whether the thing is used on a target ahead, which the avatar's head must not hide.</summary>
    bool LooksAhead => false;

    /// <summary>Whether the thing is used repeatedly while the key is held.</summary>
    bool GoesOn => false;

    /// <summary>Whether the player is still learning to use the thing.</summary>
    bool IsNew => false;

    /// <summary>The page of the action menu for the thing; empty for none.</summary>
    string Page => "";
}
