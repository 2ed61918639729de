/*
 * Holds states, parameters and ways under their names, as designed, and answers the animator's
 * questions by name hash. The hash tables and the layer count are derived from that data at first
 * use and then kept, so the data has to be complete before anything is looked up. The check for
 * mistakes compares the names directly and needs no table.
 */
namespace Tervik.Engine.Animation;

/// <summary>What an object can do and how it gets from one thing to the next. The first state of each layer is where it begins.</summary>
public sealed class AnimatorController : Asset, IChecked
{
    Dictionary<int, AnimatorState>? states;
    Dictionary<int, AnimatorParameter>? parameters;

    [Designer] public Dictionary<string, AnimatorParameter> Parameters { get; set; } = [];
    [Designer] public Dictionary<string, AnimatorState> States { get; set; } = [];

    /// <summary>Ways that lead out of every state of the layer.</summary>
    [Designer] public List<AnimatorTransition> Transitions { get; set; } = [];

    /// <summary>
    /// The highest layer plus 1: states on layers 0 and 2 give 3, no states give 1.
    /// </summary>
    public int LayerCount => field > 0 ? field : field = States.Values.Select(state => state.Layer + 1).DefaultIfEmpty(1).Max();

    public bool HasState(int hash, int layer = 0) => Find(hash) is { } state && state.Layer == layer;

    public bool HasParameter(int hash, ParameterType? type = null) =>
        FindParameter(hash) is { } parameter && (type == null || parameter.Type == type);

    IEnumerable<string> IChecked.FindMistakes()
    {
        foreach (var way in States.Values.SelectMany(state => state.Transitions).Concat(Transitions))
        {
            // A state's way to an unknown name would use up its triggers and then change nothing.
            if (!States.ContainsKey(way.To))
                yield return $"there is no state \"{way.To}\" to get to";
            foreach (var unknown in way.When.Names.Where(name => !Parameters.ContainsKey(name)))
                yield return $"\"{unknown}\" is asked for but is not among the parameters";
        }
        // An unknown parameter reads as 0 until it is set, and the state would stand still.
        foreach (var odd in States.Values.Where(state => state.SpeedBy != "" && !Parameters.ContainsKey(state.SpeedBy)))
            yield return $"\"{odd.SpeedBy}\" is to set a speed but is not among the parameters";
    }

    /// <summary>
    /// Two names with the same hash would make building the table throw.
    /// </summary>
    internal AnimatorState? Find(int hash) =>
        (states ??= States.ToDictionary(state => NameHash.Of(state.Key), state => state.Value)).GetValueOrDefault(hash);

    /// <summary>
    /// Parameters are structs, so a plain default would look like a bool that is off; a missing one
    /// has to become null.
    /// </summary>
    internal AnimatorParameter? FindParameter(int hash) =>
        (parameters ??= Parameters.ToDictionary(parameter => NameHash.Of(parameter.Key), parameter => parameter.Value))
            .TryGetValue(hash, out var parameter) ? parameter : null;

    internal int FirstState(int layer) => NameHash.Of(States.FirstOrDefault(state => state.Value.Layer == layer).Key);
}
