using System.Reflection;

namespace Kobura.Engine;

/// <summary>
/// All scenes, screens, templates and assets by name. They come from the Add methods, and from code in the given
/// assemblies that is marked with <see cref="ScreenAttribute"/> or a <see cref="CatalogueAttribute"/>.
/// </summary>
public sealed class Catalogue
{
    private readonly Dictionary<string, Func<Scene, IEnumerable<float>>> _scenes = [];
    private readonly Dictionary<string, Action<SceneObject>> _templates = [];
    private readonly HashSet<string> _sharedTemplates = [];
    private readonly Dictionary<string, Func<Screen>> _screens = [];
    private readonly Dictionary<string, Func<object?>> _assetMakers = [];
    private readonly Dictionary<string, object?> _assets = [];
    private readonly HashSet<string> _passingAssets = [];

    public Catalogue(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies)
        {
            AddAll(assembly);
        }
    }

    public IEnumerable<string> SceneNames => _scenes.Keys.Order(StringComparer.Ordinal);

    public IEnumerable<string> TemplateNames => _templates.Keys.Order(StringComparer.Ordinal);

    public IEnumerable<string> ScreenNames => _screens.Keys.Order(StringComparer.Ordinal);

    public void AddScene(string name, Func<Scene, IEnumerable<float>> build) => _scenes[name] = build;

    /// <param name="isShared">Whether other players' games may create objects of this template in this game's world.</param>
    public void AddTemplate(string name, Action<SceneObject> build, bool isShared = false)
    {
        _templates[name] = build;
        if (isShared)
        {
            _sharedTemplates.Add(name);
        }
    }

    public void AddScreen(string name, Func<Screen> make) => _screens[name] = make;

    public void AddAsset(string name, Func<object?> make) => _assetMakers[name] = make;

    /// <summary>Adds a large asset that is quickly made again. It is freed when it is no longer used.</summary>
    public void AddPassingAsset<T>(string name, Func<T> make)
        where T : class
    {
        var known = new WeakReference<T>(null!);
        _assetMakers[name] = () =>
        {
            if (!known.TryGetTarget(out var asset))
            {
                known.SetTarget(asset = make());
            }

            return asset;
        };
        _passingAssets.Add(name);
    }

    public bool HasScene(string name) => _scenes.ContainsKey(name);

    public bool HasScreen(string name) => _screens.ContainsKey(name);

    public bool HasTemplate(string name) => _templates.ContainsKey(name);

    public bool IsShared(string template) => _sharedTemplates.Contains(template);

    /// <summary>The asset of that name, which all callers share. Null if there is none or it is of another kind.</summary>
    public T? Asset<T>(string name)
        where T : class
    {
        if (!_assets.TryGetValue(name, out object? asset))
        {
            if (!_assetMakers.TryGetValue(name, out var make))
            {
                return null;
            }

            asset = make();
            if (!_passingAssets.Contains(name))
            {
                _assets[name] = asset;
            }
        }

        return asset as T;
    }

    internal Screen? MakeScreen(string name) => _screens.TryGetValue(name, out var make) ? make() : null;

    internal IEnumerable<float>? BuildScene(Scene scene) =>
        _scenes.TryGetValue(scene.Name, out var build) ? build(scene) : null;

    internal void Build(string template, SceneObject o)
    {
        if (_templates.TryGetValue(template, out var build))
        {
            try
            {
                build(o);
                return;
            }
            catch (Exception e)
            {
                o.World.Log.Error($"Template \"{template}\" could not be built", e);
            }
        }
        else
        {
            o.World.Log.WarnOnce($"There is no template \"{template}\"");
        }

        StandIn.Build(o);
    }

    private void AddAll(Assembly assembly)
    {
        foreach (var member in MarkedCode.In(
            assembly, typeof(ScreenAttribute), typeof(SceneAttribute), typeof(TemplateAttribute), typeof(AssetAttribute), typeof(CatalogueFamilyAttribute)))
        {
            if (member is Type type)
            {
                AddScreen(type.GetCustomAttribute<ScreenAttribute>(false)!.Name, () => (Screen)Activator.CreateInstance(type)!);
            }
            else
            {
                foreach (var mark in member.GetCustomAttributes<CatalogueAttribute>(false))
                {
                    mark.AddTo(this, (MethodInfo)member);
                }
            }
        }
    }
}
