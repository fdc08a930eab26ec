using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// Something that an avatar's hands can be busy with: a tool, a thing, a cart, a friend, reins. Any component of an avatar can be
/// one, and is found by this. Keys, their hints, the buttons of the menu and the gamepad ask the foremost of them.
/// </summary>
public interface IInHands
{
    /// <summary>0 while the hands have nothing of it; the highest answers. Tools have 10, what fills both arms 20, what takes the whole body 30.</summary>
    int Rank { get; }

    /// <summary>
    /// The actions of the keys and what they do now: "Strike" uses it, "MenuDROP" puts it down. Give the same list as long as nothing
    /// changes.
    /// </summary>
    IReadOnlyList<(string Action, string Text)> Keys { get; }

    void Use();

    void PutDown();

    /// <summary>The server has given this thing to the avatar: takes it into the hands, or returns false if it belongs elsewhere.</summary>
    bool Receive(SceneObject thing) => false;

    /// <summary>It is meant for what is ahead, which the avatar's own head mustn't hide.</summary>
    bool LooksAhead => false;

    /// <summary>As long as the key stays down it is used again and again, at its own pace.</summary>
    bool GoesOn => false;

    /// <summary>The player still learns it: its keys stay named however often they were pressed.</summary>
    bool IsNew => false;

    /// <summary>The page of the action menu that goes with it; empty for none.</summary>
    string Page => "";
}
