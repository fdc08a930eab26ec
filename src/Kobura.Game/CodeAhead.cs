using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game;

/// <summary>
/// Has methods turned into machine code on a spare thread before the game first calls them; else each first use holds up
/// its frame. The runtime notes what a scene calls and has that ready when the scene is built again. A build that never ran
/// has no notes yet: all its methods are made ready after the first picture.
/// </summary>
public sealed class CodeAhead
{
    private readonly bool _isNewBuild;

    /// <param name="folder">Where the notes are kept. Without them the game only stutters a little more.</param>
    public CodeAhead(string folder)
    {
        string all = Path.Combine(folder, "code");
        string own = Path.Combine(all, typeof(GameComposition).Module.ModuleVersionId.ToString("N"));
        try
        {
            if (!Directory.Exists(own))
            {
                _isNewBuild = true;
                Directory.CreateDirectory(all);
                Directory.Delete(all, recursive: true);
                Directory.CreateDirectory(own);
            }

            ProfileOptimization.SetProfileRoot(own);
            ProfileOptimization.StartProfile("start");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _isNewBuild = true;
        }
    }

    /// <summary>Goes on with each scene that the window shows.</summary>
    public void Follow(World world, GameWindow window)
    {
        world.SceneAsked += ProfileOptimization.StartProfile;
        if (_isNewBuild)
        {
            window.Shown += static () => new Thread(MakeAllReady) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
        }
    }

    private static void MakeAllReady()
    {
        const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        // The first loose thing that falls needs most of what moves it, all in one frame.
        var types = typeof(World).Assembly.GetTypes().Concat(GameCode.Types).Concat(typeof(Jitter2.World).Assembly.GetTypes())
            .Where(static t => !t.ContainsGenericParameters && !t.IsSubclassOf(typeof(Delegate)));
        foreach (var method in types.SelectMany(static t => t.GetMembers(Own)).OfType<MethodBase>())
        {
            // What another system's libraries do can't be made ready here.
            if (!method.IsAbstract && !method.ContainsGenericParameters && (method.Attributes & MethodAttributes.PinvokeImpl) == 0
                && !IsSeldomCalled(method))
            {
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }

    /// <summary>Records and iterators have a tenth of all methods from the compiler, and hardly any is ever called.</summary>
    private static bool IsSeldomCalled(MethodBase method) =>
        method.Name.StartsWith("System.Collections.I", StringComparison.Ordinal)
        || (method.Name is "PrintMembers" or "ToString" or "GetHashCode" or "Equals" or "op_Equality" or "op_Inequality" or "Deconstruct" or "<Clone>$"
            && method.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false));
}
