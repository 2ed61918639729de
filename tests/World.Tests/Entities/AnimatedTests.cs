/*
 * Checks the link that ComponentAnimatorData keeps between an entity and the animators of its
 * view. The constructor opens a village with one mill, whose view has an active and an inactive
 * animator, but leaves the view to the tests. They create it with ViewObjectCreate, and a freeze
 * set in the data has to outlast a view that is destroyed and made again.
 */
namespace Tervik.World.Tests.Entities;

public class AnimatedTests : Village
{
    readonly EntityBase mill;
    readonly ComponentAnimatorData data;

    public AnimatedTests() : base(
        ("kinds", """{ "addTo": "EntityDatabase", "components": [{ "type": "Animator" }], "folders": [{ "name": "Odds", "entries": ["mill"] }] }"""),
        ("mill", """{ "type": "EntityData", "id": 8, "prefab": "sails" }"""),
        ("sails", """
            { "type": "Template", "children": [
                { "name": "Front", "components": [{ "type": "Animator", "controller": "turning" }] },
                { "name": "Back", "active": false, "components": [{ "type": "Animator", "controller": "turning" }] }] }
            """),
        ("turning", """
            { "type": "AnimatorController",
              "parameters": { "IsEnabled": "bool", "Go": "trigger" },
              "states": { "rest": { "length": 2 }, "turn": { "length": 4, "transitions": [{ "to": "rest", "when": "Go", "fade": 0 }] } } }
            """))
    {
        Open();
        mill = Build("mill");
        data = mill.GetData<ComponentAnimatorData>()!;
    }

    [Fact]
    public void An_entity_is_animated_whatever_its_view_is_made_of()
    {
        data.SetBool("IsEnabled", true);
        // Without a view there is no animator to ask: the length is 0 and no parameter is known.
        Assert.Equal((0, false), (data.AnimationLength, data.HasParameter("IsEnabled")));
        mill.ViewObjectCreate();
        Assert.Equal((2, true, false, true), (data.AnimationLength, data.HasParameter("IsEnabled"), data.HasParameter("IsBroken"), data.HasState("turn")));

        data.SwitchToState("turn");
        data.UpdateAnimator(1);
        // Turn lasts 4 and 1 has passed, so 3 are left; jumping to half of it below leaves 2.
        Assert.Equal((4, 3), (data.AnimationLength, data.TimeTillAnimationEnd));
        data.ForceNomralizedTime(0.5f);
        Assert.Equal(2, data.TimeTillAnimationEnd);
        data.SetTrigger("Go");
        // A trigger taken back before the next update must not start the transition.
        data.ResetTrigger("Go");
        data.UpdateAnimator(0.1f);
        Assert.Equal(4, data.AnimationLength);
        data.SetTrigger("Go");
        data.UpdateAnimator(0.1f);
        Assert.Equal(2, data.AnimationLength);
    }

    [Fact]
    public void A_frozen_entity_stays_frozen_when_it_comes_back_into_sight()
    {
        mill.ViewObjectCreate();
        data.SetEnable(false);
        mill.ViewObjectDestroy();
        // The animator goes with the view, so the frozen state has to be kept in the data.
        Assert.Null(data.animator);
        mill.ViewObjectCreate();
        Assert.False(data.animator!.IsEnabled);
    }

    [Fact]
    public void All_animators_of_a_view_can_move_together()
    {
        mill.ViewObjectCreate();
        var all = mill.GetViewComponentsInChildren<Animator>()!;
        data.SetBool("IsEnabled", true);
        // By default only the first animator is reached; with UseMultipleAnimators the inactive
        // one follows as well.
        Assert.Equal([true, false], all.Select(animator => animator.GetBool("IsEnabled")));
        data.UseMultipleAnimators = true;
        data.SetBool("IsEnabled", true);
        Assert.All(all, animator => Assert.True(animator.GetBool("IsEnabled")));
    }
}
