/*
 * Offers another player a flower and, after a yes, reports the new bond to the server. Offer
 * describes the invitation; when the shared scene begins, it hands over the flower and calls
 * SayYes on the player's own avatar. SayYes runs a routine that repeats the request until the
 * server gives a final answer, and Hear tells the result and unlocks the first ring.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Friendship;

/// <summary>Offers another player a flower and a bond of friendship. The server records the bond once both players' games have reported it.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class MIMPropose : AvatarPart
{
    private const int MostAttempts = 8;

    private const float RetrySeconds = 0.7f;
    private const Bars WholeBody = Bars.Walking | Bars.Posture | Bars.Hands;

    [Listed(Order = 6)]
    private static readonly Invitation Offer = new("FRIENDSHIP", "Offer a bond of friendship", "flower")
    {
        Question = static (name, _) => $"{name} offers you a flower and a bond of friendship",
        Gift = static _ => "ROSE",
        SecondsToAnswer = 30f,
        SharedEngagement = new("offers a flower", Bars.Hands, WholeBody | Bars.Travelling) { EndButton = "CANCEL" },
        MostSharedSeconds = 2f,
        Begins = static it =>
        {
            PairGames.HandOver(it);
            it.Me.Object.Get<MIMPropose>()?.SayYes(it.Other);
        },
        Ends = PairGames.EndHandOver,
    };

    private void SayYes(Avatar other)
    {
        // Without a network owner there is no account to name to the server, so nothing is
        // reported.
        if (other.Object.Get<NetView>()?.Owner is { } owner)
        {
            StartRoutine(Steps());
        }

        // The server records the bond once both players' games have reported it.
        IEnumerable<Wait> Steps()
        {
            string account = owner.Account.ToString(CultureInfo.InvariantCulture);
            // Eight attempts with pauses of 0.7 seconds give the other player's game at least 5.6
            // seconds to report its side.
            for (int i = 0; i < MostAttempts; i++)
            {
                var asked = WebApi.Ask("insertNewPartner", [new("player", account)]);
                yield return Wait.For(asked);
                var reply = asked.Result;
                // A failure is final, and so is a success with a message. A success with an empty
                // message means that the other report is still missing, and a reply that wasn't
                // handled says nothing, so both lead to another attempt.
                if (reply.IsHandled && (!reply.IsOk || reply.Message.Length > 0))
                {
                    Hear(reply);
                    yield break;
                }

                yield return Wait.RealSeconds(RetrySeconds);
            }

            // Reached only when none of the attempts brought a final answer.
            Tell(ApiReply.GeneralError);
        }
    }

    private void Hear(ApiReply reply)
    {
        // A success comes here only with a message, so the general error stands for a failure that
        // gave no reason.
        Tell(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError);
        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playAudioSucess();
            SaveGame.Instance.getKoburasEquipment().RINGS.updateHighestRank(BondRules.NewBondRank);
            SaveGame.Instance.autoSaveReturn();
            Tell("You can put on the ring of friends now");
        }
    }
}
