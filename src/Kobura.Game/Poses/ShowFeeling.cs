/*
 * Shows a feeling on the doer's avatar; an unknown key or a missing avatar or Feelings component
 * leaves everything unchanged.
 */
using Kobura.Game.Multiplayer;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Deed("show feeling", PauseSeconds = 3f)]
public sealed record ShowFeeling(string Key) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (ActionOption.Read("feelings", "EMOS").FirstOrDefault(o => o.Key == Key) is { } feeling)
        {
            by.Avatar?.Object.Get<Feelings>()?.Show(feeling);
        }
    }
}
