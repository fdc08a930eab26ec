using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>A player turns into an animal, or back if <paramref name="Pet"/> is empty.</summary>
[Deed("be animal", Stays = true)]
public sealed record BeAnimal(string Pet) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is not { Object: var who } avatar)
        {
            return;
        }

        string template = "pets/" + Pet;
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", who.Transform.Position);
        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", who.Transform.Position);
        if (by.World.Catalogue.HasTemplate(template))
        {
            Disguise.AsAnimal(who, template);
            Onlookers.Tell(avatar, "is an animal now");
        }
        else if (Disguise.HidesAsAnimal(who))
        {
            Disguise.End(who);
            Onlookers.Tell(avatar, "has turned back");
        }
    }
}
