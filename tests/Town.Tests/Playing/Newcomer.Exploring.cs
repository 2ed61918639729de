namespace Tervik.Town.Tests.Playing;

// What explorers do for him.
partial class Newcomer
{
    /// <summary>Collects what was found in ruins, or sends somebody whose needs he can pay.</summary>
    string? Explore()
    {
        foreach (var (ruins, pixel) in Sight.Things<EntityRuins>(ruins => Level >= ruins.NeedLevel && (ruins.HasReward || MaySearch(ruins))))
        {
            var isDone = ruins.HasReward;
            Tap(pixel);
            Pass(isDone ? 5 : 1);
            if (isDone)
                return $"collects finds from {ruins.EntityData.Name}";
            if (WindowInSight() is not UIRuins window)
                continue;
            if (window.SceneObject.GetAllInChildren<UIRuinsMobItem>().FirstOrDefault() is { } portrait && UIProbe.PixelOf(portrait.SceneObject) is var face)
                Sweep(face, face - new Vector2(0, Screen.Size.Y / 4));
            // The first may be away. Then somebody offers himself.
            if (!window.IsSelected)
                TryTap("Send");
            if (TryTap("Send") && ruins.IsResearch)
                return $"has {ruins.EntityData.Name} searched";
            Dismiss(window);
        }
        return null;
    }

    static bool MaySearch(EntityRuins ruins) =>
        ruins.AvailiableForResearhes && !ruins.IsResearch && ruins.EntityLaboratory?.RandomMob() != null && PlayerItems.Current.CanRemoveItems(ruins.RepairInfo!.Components);
}
