using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game;

/// <summary>
/// Has methods turned into machine code on a spare thread before the game first calls them; else each first use holds up
/// its frame. The runtime notes what a scene calls and has that ready when the scene is built again. A build that never ran
/// has no notes yet: all its methods are made ready after the first picture. The notes end some seconds after a scene began:
/// whatever can come much later, and whole in one frame, is made ready at every start.
/// </summary>
public sealed class CodeAhead
{
    /// <summary>Bytes of code. Smaller methods compile fast enough on their first call, and half of all are as small.</summary>
    private const int Tiny = 24;

    private static readonly string[] s_comeLate = ["Kobura.Stage.Models", "Kobura.Stage.Things", "Kobura.Game.Combat", "Kobura.Game.Rides"];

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
                Directory.CreateDirectory(own);
                foreach (string old in Directory.GetDirectories(all).Where(f => f != own && Guid.TryParseExact(Path.GetFileName(f), "N", out _)))
                {
                    Directory.Delete(old, recursive: true);
                }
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
        window.Shown += () => new Thread(MakeReady) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    /// <summary>Goes by the files' own tables: to ask the runtime for each method would leave an object for every one in memory.</summary>
    private void MakeReady()
    {
        // What falls or walks first needs most of what moves it, all in one frame, and the tables don't tell for which types.
        PhysicsWorld.Rehearse();

        // Whatever comes first needs the engine.
        var modules = GameCode.Assemblies.Prepend(typeof(World).Assembly).Append(typeof(Jitter2.World).Assembly).Select(static a => a.ManifestModule);
        foreach (var module in modules.Where(static m => File.Exists(m.FullyQualifiedName)))
        {
            using var file = new PEReader(File.OpenRead(module.FullyQualifiedName));
            var tables = file.GetMetadataReader();
            foreach (var handle in tables.MethodDefinitions)
            {
                var method = tables.GetMethodDefinition(handle);

                // What has no body is abstract or another system's.
                if ((_isNewBuild || ComesLate(tables, method)) && method.RelativeVirtualAddress != 0 && method.GetGenericParameters().Count == 0
                    && tables.GetTypeDefinition(method.GetDeclaringType()).GetGenericParameters().Count == 0
                    && file.GetMethodBody(method.RelativeVirtualAddress).GetILReader().Length > Tiny && !IsSeldomCalled(tables, method))
                {
                    RuntimeHelpers.PrepareMethod(module.ModuleHandle.GetRuntimeMethodHandleFromMetadataToken(MetadataTokens.GetToken(handle)));
                }
            }
        }
    }

    private static bool ComesLate(MetadataReader tables, MethodDefinition method)
    {
        var type = tables.GetTypeDefinition(method.GetDeclaringType());
        while (type.IsNested)
        {
            type = tables.GetTypeDefinition(type.GetDeclaringType());
        }

        return s_comeLate.Contains(tables.GetString(type.Namespace));
    }

    /// <summary>Records and iterators have a tenth of all methods from the compiler, which marks them, and hardly any is ever called.</summary>
    private static bool IsSeldomCalled(MetadataReader tables, MethodDefinition method)
    {
        string name = tables.GetString(method.Name);
        return name.StartsWith("System.Collections.I", StringComparison.Ordinal)
            || (name is "PrintMembers" or "ToString" or "GetHashCode" or "Equals" or "op_Equality" or "op_Inequality" or "Deconstruct" or "<Clone>$"
                && method.GetCustomAttributes().Count > 0);
    }
}
