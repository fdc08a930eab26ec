namespace Kobura.Server.Web.Actions;

/// <summary>All secrets, each with a picture and how to find it. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetYouTubeURL : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Record(new
    {
        jsonTutorials = Secrets.All.Select(secret => new
        {
            secret.Name,
            secret.Description,
            ImgBase64 = secret.Picture.Paint(),
            Url = Guide.Link(ask.ServerAddress, "secrets"),
        }),
    }));
}
