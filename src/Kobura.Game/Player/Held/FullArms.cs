/*
 * Connects a thing carried in the arms with the keys: Hands picks this part by its rank while the
 * body holds something, and the body does the throwing and putting down.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class FullArms : AvatarPart, IInHands
{
    private static readonly (string, string)[] HoldingKeys = [("Strike", "Throw where you look"), ("TurnView", "Aim: look higher to throw higher"), ("MenuDROP", "Put down")];

    [Listed]
    private static readonly Departure Departure = new(static _ =>
    {
        if (UIOptions.Instance.thirdPersonCharacter is { HeldThing: not null })
        {
            GameState.World.Interface.Notice("What you held in your hands is back where you found it");
        }
    });

    int IInHands.Rank => Body.HeldThing is null ? 0 : 20;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => HoldingKeys;

    bool IInHands.LooksAhead => Body.HeldThing is not null;

    /// <summary>
    /// Throws, except while sitting, when the key does nothing; PutDown works in both cases.
    /// </summary>
    void IInHands.Use()
    {
        if (!Body.isSitting())
        {
            Body.dropItem(true);
        }
    }

    void IInHands.PutDown() => Body.dropItem(false);

    /// <summary>
    /// The tag is tested first, so a thing of another kind is left untouched and goes on to the
    /// next part.
    /// </summary>
    bool IInHands.Receive(SceneObject thing) => thing.Tag == AllStaticMemberVariable.Tag.PORTABLE_ITEM && Body.pickUpItem(thing.Transform);
}
