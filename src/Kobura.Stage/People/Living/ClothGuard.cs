using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Keeps a person dressed: any picture on the clothes is shown by the rules of <see cref="OpaqueCloth"/>.</summary>
internal sealed class ClothGuard
{
    private readonly DressedBody _body;
    private Texture _shownCloth;
    private Task<Texture>? _checkedCloth;

    public ClothGuard(DressedBody body) => (_body, _shownCloth) = (body, body.Cloth);

    public Texture Cloth => _body.Cloth;

    public ClothGuard With(Texture cloth) => new(_body with { Cloth = cloth });

    /// <summary>Call it in each frame, since any code may change the costume's material.</summary>
    public void Check(Material costume)
    {
        (costume.Transparent, costume.Cutoff, costume.Tint) = (false, 0f, costume.Tint with { A = 255 });
        if (costume.Texture != _shownCloth)
        {
            var asked = costume.Texture;
            _checkedCloth = asked?.Picture is not { } picture || asked == Cloth
                ? Task.FromResult(Cloth)
                : Task.Run(() => new Texture(OpaqueCloth.Of(picture, Cloth.FinerPicture!()), asked.Name));
        }

        if (_checkedCloth is { IsCompleted: true })
        {
            _shownCloth = _checkedCloth.IsCompletedSuccessfully ? _checkedCloth.Result : Cloth;
            _checkedCloth = null;
        }

        costume.Texture = _shownCloth;
    }
}
