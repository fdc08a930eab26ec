/*
 * Gives its test classes a fresh game in a loaded map: the constructor builds the fixture, sets
 * the NPC count to zero and enters the scene, and Dispose ends the fixture after each test.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.GameTests.Actions;

public abstract class GameInMap : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    protected GameInMap()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        Enter();
    }

    protected World World => _game.World;

    protected PrivateStorage Storage => _game.Storage;

    protected PlayedServer Web => _game.Web;

    protected static ActionMenu Menu => ActionMenu.Instance;

    /// <summary>
    /// Searched for on each use, so it is still right after a test calls Enter again.
    /// </summary>
    protected static SceneObject Avatar => Game.Player.Avatar.Own(GameState.World)!.Object;

    public void Dispose()
    {
        _game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Enter()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
    }

    protected static void Open(string page, string button)
    {
        Menu.Enter(page);
        Menu.Press(button);
    }
}
