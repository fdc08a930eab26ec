using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Base of actions that receive a creation with its picture. It checks both before anything is stored.</summary>
public abstract class CreationAction(Wording wording) : WebAction
{
    private string _data = "", _picture = "";

    protected Wording Wording => wording;

    public sealed override void Prepare(Ask ask)
    {
        var kind = ask.Kind();
        _data = kind.Check(ask.Base64("data", kind.MostDataCharacters));
        kind.CheckTexts(_data, wording);
        _picture = kind.HasPicture ? ask.Picture("picture") : "";
    }

    public sealed override Task<string> Run(Ask ask)
    {
        var kind = ask.Kind();
        kind.CheckFor(ask.Player, _data);
        return Run(ask, kind, _data, _picture);
    }

    protected abstract Task<string> Run(Ask ask, CreationKind kind, string data, string picture);
}
