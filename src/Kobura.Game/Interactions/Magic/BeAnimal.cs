using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Interactions;

/// <summary>A player turns into an animal, or back where the name is empty.</summary>
[Deed("be animal", Stays = true)]
public sealed record BeAnimal(string Pet) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object is not { } who)
        {
            return;
        }

        string template = "pets/" + Pet;
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", who.Transform.Position);
        if (by.World.Catalogue.HasTemplate(template))
        {
            Disguise.AsAnimal(who, template);
        }
        else if (Disguise.HidesAsAnimal(who))
        {
            Disguise.End(who);
        }
    }
}
