using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>Casts a path of ice ahead, on which others get on slowly.</summary>
[PartOf(Home.Avatar)]
public sealed class IcePath : AvatarPart
{
    private const float CastTime = 1.2f, Lasts = 8f;

    [MenuAction("UTIL_LVL3_THROW", "V1", Needs = Bars.Spells, IsSeen = true)]
    public void Cast()
    {
        if (Rest(15f, "You can cast ice again"))
        {
            Object.Get<Casting>()?.Begin(CastTime, Freeze);
        }
    }

    private void Freeze()
    {
        AudioManagerArchive.Instance.PlayAt("CAST_ICE", Transform.Position);
        var ice = ResourceContainer.Instance.Make("AISpellCasts", "SPELL_CASTS", Transform.Position + Transform.Forward);
        ice?.Transform.Rotation = Transform.Rotation;
        ice?.Add<Passing>(static p => p.Seconds = Lasts);
        ice?.Add<BoxCollider>(static c => (c.IsTrigger, c.Center, c.Size) = (true, new Vector3(0f, 0.5f, 2.5f), new Vector3(1.8f, 1f, 5.4f)));
        ice?.Add<Ice>(i => i.Caster = Object);
    }
}
