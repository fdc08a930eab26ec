using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Makes a battle that waits for another player. Fields: "gloryType", a <see cref="WinReward"/>; "experienceAmount", from 10 to 100, only for the
/// reward EXPERIENCE; "coveredCard", "1" to hide the hands. Reply: OK†the battle's key.
/// </summary>
public sealed class CreatePVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!Enum.TryParse<WinReward>(ask.Text("gloryType"), out var reward) || !Enum.IsDefined(reward))
        {
            throw new Refusal("There is no such reward");
        }

        bool isNumber = int.TryParse(ask.Optional("experienceAmount"), NumberStyles.None, CultureInfo.InvariantCulture, out int experience);
        if (reward == WinReward.EXPERIENCE && (!isNumber || experience is < 10 or > 100))
        {
            throw new Refusal("Play for 10 to 100 experience");
        }

        return Reply.Ok((await matches.Create(ask.Player, reward, experience, ask.Optional("coveredCard") == "1")).Key);
    }
}
