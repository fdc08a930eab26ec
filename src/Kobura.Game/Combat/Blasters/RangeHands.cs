/*
 * Answers the IInHands calls: Rank claims the hands in one scene, and Use opens the blaster
 * picker.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>Offers a blaster to players with empty hands at the paint range.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class RangeHands : AvatarPart, IInHands
{
    private static readonly (string, string)[] EmptyHandKeys = [("Strike", "Choose a blaster")];

    /// <summary>
    /// 2 in that scene while the hand can be engaged, otherwise 0.
    /// </summary>
    int IInHands.Rank => World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE && Engagements.Can(Bars.Hand) ? 2 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => EmptyHandKeys;

    void IInHands.Use()
    {
        // An open picker is kept, so using the hands again doesn't stack a second one.
        if (World.Interface.Screen<BlasterPicker>() is null)
        {
            World.Interface.Open<BlasterPicker>();
        }
    }

    void IInHands.PutDown()
    {
    }
}
