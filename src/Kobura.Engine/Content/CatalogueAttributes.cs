using System.Reflection;

namespace Kobura.Engine;

[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class CatalogueAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    internal abstract void AddTo(Catalogue catalogue, MethodInfo method);
}

/// <summary>
/// Marks <c>static void Build(Scene scene)</c> or, for a scene that takes time,
/// <c>static IEnumerable&lt;float&gt; Build(Scene scene)</c> that yields its progress from 0 to 1.
/// </summary>
public sealed class SceneAttribute(string name) : CatalogueAttribute(name)
{
    internal override void AddTo(Catalogue catalogue, MethodInfo method)
    {
        if (method.ReturnType == typeof(void))
        {
            var build = method.CreateDelegate<Action<Scene>>();
            catalogue.AddScene(Name, scene => Whole(scene, build));
        }
        else
        {
            catalogue.AddScene(Name, method.CreateDelegate<Func<Scene, IEnumerable<float>>>());
        }
    }

    private static IEnumerable<float> Whole(Scene scene, Action<Scene> build)
    {
        build(scene);
        yield return 1f;
    }
}

/// <summary>Marks <c>static void Build(SceneObject it)</c>, which adds children and components to an empty object.</summary>
public sealed class TemplateAttribute(string name) : CatalogueAttribute(name)
{
    /// <summary>Whether other players' games may create objects of this template in this game's world.</summary>
    public bool IsShared { get; init; }

    internal override void AddTo(Catalogue catalogue, MethodInfo method) =>
        catalogue.AddTemplate(Name, method.CreateDelegate<Action<SceneObject>>(), IsShared);
}

/// <summary>Marks a static method without arguments that makes a shared asset.</summary>
public sealed class AssetAttribute(string name) : CatalogueAttribute(name)
{
    internal override void AddTo(Catalogue catalogue, MethodInfo method) =>
        catalogue.AddAsset(Name, method.CreateDelegate<Func<object?>>());
}

/// <summary>Marks <c>static void AddTo(Catalogue catalogue)</c>, which adds many entries at once.</summary>
public sealed class CatalogueFamilyAttribute(string name) : CatalogueAttribute(name)
{
    internal override void AddTo(Catalogue catalogue, MethodInfo method) =>
        method.CreateDelegate<Action<Catalogue>>()(catalogue);
}
