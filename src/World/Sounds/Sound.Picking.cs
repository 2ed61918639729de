namespace Tervik.World.Sounds;

partial class Sound
{
    /// <summary>How the variants of a play are chosen when there are several.</summary>
    public enum AudioPickSubItemMode
    {
        Disabled,
        Random,
        RandomNotSameTwice,
        Sequence,
        SequenceWithRandomStart,
        AllSimultaneously,
        TwoSimultaneously,
        StartLoopSequenceWithFirst,

        /// <summary>From the even and the odd places of the list in turn.</summary>
        RandomNotSameTwiceOddsEvens,
    }

    /// <param name="sequence">The sound that goes on, with a memory of its own for what it picked last.</param>
    AudioSubItem[] ChooseSubItems(AudioObject? sequence)
    {
        if (SubItems.Length < 2)
            return SubItems;
        var last = sequence?.LastChosen ?? LastChosen;
        return SubItemPickMode switch
        {
            AudioPickSubItemMode.Disabled => [],
            AudioPickSubItemMode.AllSimultaneously when sequence == null => SubItems,
            AudioPickSubItemMode.TwoSimultaneously when sequence == null => [Take(PickRandom(last)), Take(PickRandom(LastChosen))],
            AudioPickSubItemMode.Random => [Take(PickRandom(-1))],
            // Each of several goes on by itself.
            AudioPickSubItemMode.RandomNotSameTwice or AudioPickSubItemMode.AllSimultaneously or AudioPickSubItemMode.TwoSimultaneously => [Take(PickRandom(last))],
            AudioPickSubItemMode.RandomNotSameTwiceOddsEvens => [Take(PickRandom(last, variant => (variant.SubItemId & 1) != (last & 1)))],
            AudioPickSubItemMode.SequenceWithRandomStart when last < 0 => [Take(Chance.Range(0, SubItems.Length))],
            AudioPickSubItemMode.StartLoopSequenceWithFirst when sequence == null => [Take(0)],
            _ => [Take((last + 1) % SubItems.Length)],
        };

        AudioSubItem Take(int index)
        {
            if (sequence == null)
                LastChosen = index;
            else
                sequence.LastChosen = index;
            return SubItems[index];
        }
    }

    /// <summary>Picks by probability among the variants that can be heard, never one twice in a row unless it is the only one. The last of all when there is none.</summary>
    int PickRandom(int last, Predicate<AudioSubItem>? condition = null)
    {
        var options = Array.FindAll(SubItems, variant => variant.IsValid && variant.Probability > 0);
        if (Array.Exists(options, variant => variant.DisableOtherSubitems))
            options = Array.FindAll(options, variant => variant.DisableOtherSubitems);
        if (condition != null)
            options = Array.FindAll(options, condition);
        if (options.Length > 1)
            options = Array.FindAll(options, variant => variant.SubItemId != last);
        var place = Chance.Value * options.Sum(variant => variant.Probability);
        foreach (var variant in options)
            if ((place -= variant.Probability) < 0)
                return variant.SubItemId;
        return SubItems.Length - 1;
    }
}
