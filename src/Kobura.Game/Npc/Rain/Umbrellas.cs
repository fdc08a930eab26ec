using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Lets people open their umbrellas in the rain and close them under a roof.</summary>
[PartOf(Home.Map)]
public sealed class Umbrellas : Component
{
    private const float LookEvery = 0.3f;

    private const int AtOnce = 3;

    private const int OneOf = 3;

    private float _untilLook;

    internal static bool HasNone(Mind mind) => mind.Nature == Nature.Student && mind.Object.Name.Length % OneOf == 0 && !mind.IsExpected() && !mind.IsKeptDry;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        var weather = Weather.Instance;
        int changed = 0;
        foreach (var component in World.Live<Mind>())
        {
            var mind = (Mind)component;
            var umbrella = mind.Object.Get<HeldUmbrella>();
            bool needsOne = (mind.Nature & Nature.People) != 0 && weather.RainsOn(mind.Transform.Position) && !HasNone(mind)
                && !FallingOver.IsDown(mind.Object) && Engagements.Of(mind.Object).Can(Bars.OtherHand);
            if (needsOne == umbrella is not null)
            {
                continue;
            }

            if (needsOne)
            {
                mind.Object.Add<HeldUmbrella>();
            }
            else
            {
                umbrella!.Destroy();
            }

            if (++changed == AtOnce)
            {
                return;
            }
        }
    }
}
