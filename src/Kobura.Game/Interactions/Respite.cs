using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>
/// Time to get away. Whom others have kept from walking or from being themselves can't be kept from it again at once, by nobody: fire
/// after fire and spell after spell would hold somebody for as long as the others like.
/// </summary>
[PartOf(Home.OwnAvatar)]
public sealed class Respite : AvatarPart
{
    private const double Lasts = 20;

    private double _ends;

    public bool IsOn => World.Time.Now < _ends;

    internal void Begin() => _ends = World.Time.Now + Lasts;
}
