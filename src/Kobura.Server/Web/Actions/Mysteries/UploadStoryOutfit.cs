using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Stores an outfit for a person of the story. Fields: "npc_key"; "outfit_name"; "pose_id", empty for none; "base64_content", the look;
/// "base64_preview", its picture. Reply: OK†message.
/// </summary>
[Allow(Who.Admin)]
[Answers("upload_QVR_NPC")]
public sealed class UploadStoryOutfit(StoryClothes clothes) : WebAction
{
    private const int MostLookCharacters = 200_000;

    private string _picture = "";

    public override void Prepare(Ask ask) => _picture = ask.Text("base64_preview", Pictures.MostBase64Characters).Length > 0 ? ask.Picture("base64_preview") : "";

    public override Task<string> Run(Ask ask)
    {
        var who = MysteryCast.Find(ask.Text("npc_key")) ?? throw new Refusal("Choose somebody first");
        string name = ask.Text("outfit_name", 60).Trim();
        clothes.Outfits.Add(new StoryOutfit
        {
            Person = who.Number,
            Name = name.Length > 0 ? name : who.Name,
            Pose = ask.Text("pose_id").Length > 0 ? ask.Number("pose_id", 0, int.MaxValue) : 0,
            Look = ask.Base64("base64_content", MostLookCharacters),
            Picture = _picture,
        });
        return Task.FromResult(Reply.Ok("Successfully"));
    }
}
