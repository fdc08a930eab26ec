using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>The player's picture in lists and chats, and the number of the frame around it.</summary>
public sealed record PlayerPicture(Texture? Picture, int Frame)
{
    /// <param name="done">Receives null after a failure.</param>
    public static void Load(Component owner, Action<PlayerPicture?> done) =>
        WebApi.Ask(owner, "getMyAvatar2", null, reply => done(reply.Status switch
        {
            "OK" => new(Portrait.Read(reply[1]), int.TryParse(reply[3], CultureInfo.InvariantCulture, out int frame) ? frame : 0),
            "EMPTY" => new(null, 0),
            _ => null,
        }));
}
