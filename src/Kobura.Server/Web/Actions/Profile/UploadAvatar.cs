using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Stores a new picture of the avatar. Fields: "avatarbase64" (JPEG or PNG); "idle", the number of the standing style. Reply: OK.</summary>
[Large]
public sealed class UploadAvatar(KoburaDb db) : WebAction
{
    private string _picture = "";

    public override void Prepare(Ask ask) => _picture = ask.Picture("avatarbase64");

    public override async Task<string> Run(Ask ask)
    {
        int idle = ask.Number("idle", 0, 10_000);
        var avatar = await db.AvatarOf(ask.Player);
        avatar.Idle = idle;
        avatar.Show(_picture);
        return Reply.Ok();
    }
}
