using Lua;
using Lua.Runtime;
using Lua.Standard;

namespace Kobura.Engine;

/// <summary>
/// Runs small Lua scripts and conditions from dialogues and player-made content. Scripts reach only basic, text, table
/// and number functions and what the game registers; endless loops are cut off, faults are logged once.
/// </summary>
public sealed class Scripts : IDisposable
{
    private const int CheckEvery = 1000;

    private readonly LuaState _state = LuaState.Create();
    private readonly Dictionary<string, LuaClosure?> _compiled = [];
    private readonly Log _log;
    private readonly int _longest;
    private int _stepsLeft;

    /// <param name="log">Where faults are told.</param>
    /// <param name="longest">Instructions after which a script is stopped.</param>
    public Scripts(Log log, int longest = 1_000_000)
    {
        _log = log;
        _longest = longest;
        _state.OpenBasicLibrary();
        _state.OpenStringLibrary();
        _state.OpenTableLibrary();
        _state.OpenMathLibrary();
        foreach (string name in (ReadOnlySpan<string>)["load", "loadfile", "dofile", "loadstring", "collectgarbage"])
        {
            _state.Environment[name] = LuaValue.Nil;
        }

        _state.Environment["print"] = Function("print", arguments =>
        {
            log.Info(string.Join(" ", arguments));
            return null;
        });
        _state.SetHook(
            new LuaFunction("limit", (context, _) =>
            {
                _stepsLeft -= CheckEvery;
                return _stepsLeft > 0 ? new ValueTask<int>(context.Return()) : throw new TimeoutException("it runs too long");
            }),
            "",
            CheckEvery);
    }

    /// <summary>A global variable: text, double, bool or null.</summary>
    public object? this[string name]
    {
        get => FromLua(_state.Environment[name]);
        set => _state.Environment[name] = ToLua(value);
    }

    /// <summary>
    /// Makes a function of the game callable. Arguments and result are text, double, bool or null.
    /// </summary>
    public void Register(string name, Func<object?[], object?> function) => _state.Environment[name] = Function(name, function);

    /// <summary>Runs statements; false if they are faulty.</summary>
    public bool Run(string script) => TryRun(script, out _);

    /// <summary>The value of an expression such as "Quest == 'active' and Runes > 3"; null if it is faulty.</summary>
    public object? Evaluate(string expression) => TryRun("return " + expression, out var value) ? value : null;

    /// <summary>Whether a condition holds; an empty one does, a faulty one does not.</summary>
    public bool Holds(string? condition) =>
        string.IsNullOrWhiteSpace(condition) || Evaluate(condition) is not (null or false);

    public void Dispose() => _state.Dispose();

    private bool TryRun(string script, out object? value)
    {
        value = null;
        try
        {
            if (!_compiled.TryGetValue(script, out var closure))
            {
                _compiled[script] = null;
                _compiled[script] = closure = _state.Load(script, "script");
            }

            if (closure is null)
            {
                return false;
            }

            _stepsLeft = _longest;
            var result = _state.ExecuteAsync(closure).AsTask().GetAwaiter().GetResult();
            value = result.Length > 0 ? FromLua(result[0]) : null;
            return true;
        }
        catch (Exception e)
        {
            _log.WarnOnce($"Script \"{(script.Length > 80 ? script[..80] + "…" : script)}\": {e.Message}");
            return false;
        }
    }

    private static LuaFunction Function(string name, Func<object?[], object?> function) => new(name, (context, _) =>
    {
        var arguments = new object?[context.ArgumentCount];
        for (int i = 0; i < arguments.Length; i++)
        {
            arguments[i] = FromLua(context.GetArgument(i));
        }

        return new ValueTask<int>(context.Return(ToLua(function(arguments))));
    });

    private static object? FromLua(LuaValue value) => value.Type switch
    {
        LuaValueType.Nil => null,
        LuaValueType.Boolean => value.ToBoolean(),
        LuaValueType.Number => value.Read<double>(),
        _ => value.ToString(),
    };

    private static LuaValue ToLua(object? value) => value switch
    {
        null => LuaValue.Nil,
        bool b => b,
        string s => s,
        IConvertible number => number.ToDouble(System.Globalization.CultureInfo.InvariantCulture),
        _ => throw new ArgumentException($"Scripts can't hold a {value.GetType().Name}"),
    };
}
