/*
 * Scales the own body once at the start by the saved collider height, relative to 1.6 m. The
 * factor is limited: 2.4 m would give 1.5 and becomes 1.25.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class OwnHeight : Component
{
    private const float UsualSavedHeightMetres = 1.6f;

    protected override void OnStart()
    {
        float wanted = SaveGame.Instance.getKoburasEquipment().colliderHeight;
        if (wanted != UsualSavedHeightMetres && Object.Get<ThirdPersonCharacter>() is { } body)
        {
            body.HeightFactor = Math.Clamp(wanted / UsualSavedHeightMetres, 0.65f, 1.25f);
        }
    }
}
