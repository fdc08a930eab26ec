/*
 * Claims the ready gifts one by one, refreshes the figure and then tells the player what came of
 * it. Collect does this as a routine on the given screen, and ClockText formats the waiting time
 * of gifts that are not ready.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.SmallAvatars;

internal static class GiftClaims
{
    public static void Collect(Screen screen, Widget pressed)
    {
        if (!pressed.Enabled)
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioClickVW();
        // Together with the test above, this keeps a second click from claiming the same gifts
        // while the routine runs.
        pressed.Enabled = false;
        screen.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            var figure = screen.World.Get<Figure>();
            int level = Figure.Level, gained = 0;
            string? trouble = null;
            // Figure puts a new list in place of the old one, so this loop keeps to the gifts that
            // were ready at the start.
            foreach (var gift in figure.ReadyGifts)
            {
                var asked = WebApi.Ask("claimReward", [new("rewardType", gift.Key)]);
                yield return Wait.For(asked);
                if (!asked.Result.IsOk)
                {
                    trouble = asked.Result.Message.Length > 0 ? asked.Result.Message : ApiReply.GeneralError;
                    // Stops at the first failure, but experience gained before it is still
                    // announced below.
                    break;
                }

                gained += int.TryParse(asked.Result[1], CultureInfo.InvariantCulture, out int experience) ? experience : 0;
            }

            // Null means no answer yet; success and failure both end the wait.
            bool? came = null;
            figure.Refresh(screen, ok => came = ok);
            yield return Wait.Until(() => came is not null);
            pressed.Enabled = true;
            if (trouble is not null)
            {
                screen.Interface.Notice(trouble, Roles.Failure);
            }

            if (gained > 0)
            {
                AudioManagerArchive.Instance.Play("TCG_CollectExp_Magic_Chimes_02");
                screen.Interface.Notice(Figure.Level > level ? $"Level Up: {Figure.Level}" : $"+{gained} Exp.", Roles.Success);
            }
        }
    }

    /// <summary>
    /// 75 gives 1:15, and 3725 gives 1:02:05.
    /// </summary>
    public static string ClockText(int seconds) =>
        seconds < 3600 ? $"{seconds / 60}:{seconds % 60:00}" : $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";
}
