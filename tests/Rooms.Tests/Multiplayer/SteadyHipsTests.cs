using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>What a changed game may tell of somebody who stands right behind another one.</summary>
public sealed class SteadyHipsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly SceneObject _ben;

    public SteadyHipsTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        var ann = Avatar.Own(World)!.Object.Transform;
        _ben = World.Spawn("people/girl", ann.Position - (ann.Forward * 0.5f), ann.Rotation);
        _ben.Get<Animator>()!.IsLed = true;
        World.Run(0.5f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("poses", 0f, 0.03f)]
    [InlineData("places", 0f, 0.03f)]
    [InlineData("sizes", 0f, 0.03f)]
    [InlineData("turns", 0f, 0.03f)]
    [InlineData("gestures", 0f, 0.03f)]
    [InlineData("a dance", 0.04f, 1f)]
    [InlineData("a dance that turns", 0.04f, 1f)]
    [InlineData("steps away", 1f, 3f)]
    [InlineData("places", 0f, 0.03f, "pets/DOG", 0.6f)]
    [InlineData("places", 0f, 0.03f, "rides/HORSE/Brown", 1.5f)]
    [InlineData("places", 0f, 0.03f, "ai_zombies/AI_ZombiePrefabAI", 0.5f)]
    [InlineData("places", 0f, 0.03f, PracticeDummy.Tag, 0.5f)]
    public void Nobody_rocks_the_hips_right_behind_somebody_whatever_their_game_tells(string told, float least, float most, string other = "", float far = 0f)
    {
        if (other.Length > 0)
        {
            var body = other == PracticeDummy.Tag ? World.First<PracticeDummy>()!.Middle
                : World.Spawn(other, _ben.Transform.Point(new Vector3(5f, 0f, 0f)), _ben.Transform.Rotation).Transform.Position;
            _ben.Transform.Position = body - (_ben.Transform.Forward * far);
            World.Run(0.5f);
        }

        var (place, turn, movements) = (_ben.Transform.Position, _ben.Transform.Rotation, _ben.Get<Animator>()!);
        var hips = _ben.Get<Skeleton>()!["Hips"]!;
        var seen = new List<Vector3>();
        for (int i = 0; i < 20; i++)
        {
            Tell(i, i % 2 == 0 ? 1f : -1f);
            for (int frame = 0; frame < 10; frame++)
            {
                World.Step(0.03f);
                seen.Add(hips.Point(new Vector3(0f, -0.1f, 0f)));
            }
        }

        var later = seen[100..];
        Assert.InRange(later.Max(a => later.Max(b => Vector3.Distance(a, b))), least, most);

        void Tell(int time, float way)
        {
            switch (told)
            {
                case "poses":
                    _ben.GetOrAdd<PoseEditor>().Pelvis = new Vector3(0f, 0.55f, 0.1f * way);
                    break;
                case "places":
                    _ben.Transform.Position = place + (_ben.Transform.Forward * 0.1f * way);
                    break;
                case "sizes":
                    _ben.Transform.LocalScale *= way > 0f ? 1.3f : 1f / 1.3f;
                    break;
                case "turns":
                    _ben.Transform.Rotation = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.2f * way);
                    break;
                case "gestures":
                    movements.Play(way > 0f ? "sit-ground" : "bow");
                    break;
                case "a dance" when time == 0:
                    movements.Play("dance");
                    break;
                case "a dance that turns":
                    _ben.Transform.Rotation = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.03f * way);
                    if (time == 0)
                    {
                        movements.Play("dance");
                    }

                    break;
                case "steps away":
                    _ben.Transform.Position = place - (_ben.Transform.Forward * 0.2f * time);
                    break;
            }
        }
    }
}
