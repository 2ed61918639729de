/*
 * Reads a condition's text into terms, each a parameter's name, a sign and a number, and tests
 * them against the animator's values, which are all floats. A bare name means "not 0" and one with
 * "!" in front "equals 0". The animator first asks whether all terms hold, and uses up the
 * triggers only when it takes the way.
 */
using System.Globalization;

namespace Tervik.Engine.Animation;

/// <summary>What has to hold for a change of state, all of it: "IsReady, !IsHungry, speed > 0.5, kind = 2". Without any term it always holds.</summary>
public readonly struct Condition
{
    /// <summary>
    /// Null only in a default value, the condition that always holds; parsing gives at least one
    /// term or throws.
    /// </summary>
    readonly Term[]? terms;

    Condition(Term[] terms) => this.terms = terms;

    public bool IsEmpty => terms == null;

    /// <summary>The parameters it asks for.</summary>
    public IEnumerable<string> Names => terms?.Select(term => term.Name) ?? [];

    internal bool Holds(Animator animator)
    {
        if (terms == null)
            return true;
        foreach (ref readonly var term in terms.AsSpan())
            if (!term.Holds(animator.GetFloat(term.Hash)))
                return false;
        return true;
    }

    /// <summary>A trigger works once.</summary>
    internal void UseTriggers(Animator animator)
    {
        foreach (var term in terms ?? [])
            if (animator.Controller!.HasParameter(term.Hash, ParameterType.Trigger))
                animator.ResetTrigger(term.Hash);
    }

    /// <summary>
    /// A way out of every state may lead back into the one that plays only with a trigger;
    /// otherwise it could start it anew frame after frame.
    /// </summary>
    internal bool HasTrigger(AnimatorController controller)
    {
        foreach (var term in terms ?? [])
            if (controller.HasParameter(term.Hash, ParameterType.Trigger))
                return true;
        return false;
    }

    public static Condition Parse(string text) => new([.. text.Split(',').Select(term => ReadTerm(term)
        ?? throw new FormatException($"\"{text}\" is no condition; expected something like \"IsReady, !IsHungry, speed > 0.5\"."))]);

    /// <summary>
    /// Spaces have to part name, sign and number. The "!" case must stay first, since the bare name
    /// would match it too.
    /// </summary>
    static Term? ReadTerm(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [['!', _, ..] name] => new(name[1..], '=', 0),
        [var name] when name != "!" => new(name, '!', 0),
        [var name, (">" or "<" or "=" or "!=") and var sign, var number]
            when float.TryParse(number, CultureInfo.InvariantCulture, out var value) => new(name, sign[0], value),
        _ => null,
    };

    readonly record struct Term(string Name, char Sign, float Value)
    {
        /// <summary>
        /// Worked out once per term, so that testing needs no hashing.
        /// </summary>
        public int Hash { get; } = NameHash.Of(Name);

        public bool Holds(float value) => Sign switch
        {
            '>' => value > Value,
            '<' => value < Value,
            '=' => value == Value,
            _ => value != Value,
        };
    }
}
