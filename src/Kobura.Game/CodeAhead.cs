using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game;

/// <summary>Compiles methods on a spare thread before the game first calls them, as each first call otherwise delays its frame.</summary>
public sealed class CodeAhead
{
    private const int TinyMethodBytes = 24;

    private static readonly string[] LateNamespaces = ["Kobura.Stage.Models", "Kobura.Stage.Things", "Kobura.Game.Combat", "Kobura.Game.Rides"];

    // The runtime has no records yet of the methods that a new build calls.
    private readonly bool _isNewBuild;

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

    public void Follow(World world, GameWindow window)
    {
        world.SceneLoadStarted += ProfileOptimization.StartProfile;
        window.Shown += () => new Thread(CompileMethods) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    /// <summary>Finds the methods in the assemblies' files, as reflection would leave an object in memory for each method.</summary>
    private void CompileMethods()
    {
        // Much of the physics code is generic, and the metadata doesn't tell for which types.
        PhysicsWorld.Rehearse();

        var modules = GameCode.Assemblies.Prepend(typeof(World).Assembly).Append(typeof(Jitter2.World).Assembly).Select(static a => a.ManifestModule);
        foreach (var module in modules.Where(static m => File.Exists(m.FullyQualifiedName)))
        {
            using var file = new PEReader(File.OpenRead(module.FullyQualifiedName));
            var tables = file.GetMetadataReader();
            foreach (var handle in tables.MethodDefinitions)
            {
                var method = tables.GetMethodDefinition(handle);

                // Methods without a body have the address 0.
                if ((_isNewBuild || IsCalledLate(tables, method)) && method.RelativeVirtualAddress != 0 && method.GetGenericParameters().Count == 0
                    && tables.GetTypeDefinition(method.GetDeclaringType()).GetGenericParameters().Count == 0
                    && file.GetMethodBody(method.RelativeVirtualAddress).GetILReader().Length > TinyMethodBytes && !IsSeldomCalled(tables, method))
                {
                    RuntimeHelpers.PrepareMethod(module.ModuleHandle.GetRuntimeMethodHandleFromMetadataToken(MetadataTokens.GetToken(handle)));
                }
            }
        }
    }

    private static bool IsCalledLate(MetadataReader tables, MethodDefinition method)
    {
        var type = tables.GetTypeDefinition(method.GetDeclaringType());
        while (type.IsNested)
        {
            type = tables.GetTypeDefinition(type.GetDeclaringType());
        }

        return LateNamespaces.Contains(tables.GetString(type.Namespace));
    }

    /// <summary>Records and iterators get methods from the compiler that are hardly ever called.</summary>
    private static bool IsSeldomCalled(MetadataReader tables, MethodDefinition method)
    {
        string name = tables.GetString(method.Name);
        return name.StartsWith("System.Collections.I", StringComparison.Ordinal)
            || (name is "PrintMembers" or "ToString" or "GetHashCode" or "Equals" or "op_Equality" or "op_Inequality" or "Deconstruct" or "<Clone>$"
                && method.GetCustomAttributes().Count > 0);
    }
}
