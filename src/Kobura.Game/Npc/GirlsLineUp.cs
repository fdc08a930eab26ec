/*
 * Creates a dressed figure for each girl marked to spawn, and keeps it under her key for Play and
 * Clear. Show clears the earlier figures first, so it can be called again with another list.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Shows the chosen girls in rows beside the start scene's terrace.</summary>
internal sealed class GirlsLineUp(World world)
{
    public const string View = "NPCS";

    private const int GirlsPerRow = 6;
    private static readonly Vector3 FrontRowMiddle = new(1.6f, 0.02f, 41.6f);
    private readonly Dictionary<string, SceneObject> _girls = [];

    public void Show(JSONQuessas girls)
    {
        Clear();
        foreach (var girl in girls.jsonQuessasList.Where(static g => g.spawn))
        {
            var one = world.Create(girl.key);
            one.Transform.SetPositionAndRotation(PositionOf(_girls.Count), Angles.ToRotation(0f, -90f, 0f));
            one.Dress(SchoolPeople.LookOf(girl));
            _girls[girl.key] = one;
        }
    }

    public void Play(string girl, string movement) => _girls.GetValueOrDefault(girl)?.Get<Animator>()?.Play(movement);

    public void Clear()
    {
        foreach (var girl in _girls.Values)
        {
            girl.Destroy();
        }

        _girls.Clear();
    }

    private static Vector3 PositionOf(int i)
    {
        int row = i / GirlsPerRow;
        // Centres the six places and shifts alternate rows by half a place against each other. For
        // i = 7, row is 1 and aside is 1 - 2.5 - 0.25 = -1.75, so the girl stands 1.5 along X and
        // about 1.49 along Z from the middle.
        float aside = (i % GirlsPerRow) - ((GirlsPerRow - 1) / 2f) + (row % 2 == 0 ? 0.25f : -0.25f);
        return FrontRowMiddle + new Vector3(row * 1.5f, 0f, -aside * 0.85f);
    }
}
