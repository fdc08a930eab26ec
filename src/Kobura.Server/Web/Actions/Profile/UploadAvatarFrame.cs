/*
 * Sets the avatar's frame and, if one was sent, its picture. Prepare reads the picture into a
 * field before Run checks the right to the frame, so a refused frame leaves the old picture too.
 */
using System.Globalization;
using Kobura.Protocol.Economy;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Chooses the frame round the avatar's picture. Fields: "frameNo", "avatar" (a new picture, may be missing). Reply: OK†message.</summary>
[Large]
public sealed class UploadAvatarFrame(KoburaDb db) : WebAction
{
    private const int HighestFrame = 87;

    private string _picture = "";

    /// <summary>
    /// An empty string means that no picture came, and Run then keeps the present one.
    /// </summary>
    public override void Prepare(Ask ask) => _picture = ask.Optional("avatar", Pictures.MostBase64Characters).Length > 0 ? ask.Picture("avatar") : "";

    public override async Task<string> Run(Ask ask)
    {
        int frame = ask.Number("frameNo", 0, HighestFrame);
        var avatar = await db.AvatarOf(ask.Player);
        // Keeping the current frame needs no check, and neither does a frame without a wheel slot.
        if (frame != avatar.Frame && WheelSlot.OfFrame(frame) is { } slot
            && !await db.Owns(ask.Player.Id, Possession.Wheel, slot.Number.ToString(CultureInfo.InvariantCulture)))
        {
            throw new Refusal("Win this frame at the wheel of fortune first");
        }

        avatar.Frame = frame;
        if (_picture.Length > 0)
        {
            avatar.Show(_picture);
        }

        return Reply.Ok("Your frame has been updated");
    }
}
