/*
 * Walks an NPC with a box or circle collider into a wall and checks both where it stops and how
 * its wall reduction factor falls on the way.
 */
namespace TLW.Tests;

public class BodyTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_character_with_a_body_is_stopped_by_a_wall(bool isBox)
    {
        using var run = Characters.OpenFlatScene();
        GameObject wall = new("Wall");
        wall.Transform.Position = new Vector3(3, 0, 0);
        wall.Add<BoxCollider2D>().Size = new Vector2(1, 4);

        GameObject gameObject = new("Ann") { IsActive = false };
        // The object stays inactive until collider, body and NPC are all configured, so it wakes
        // with its final settings.
        gameObject.Transform.Position = new Vector3(-1, 0, 0); // the wall ray must not depend on where the character wakes
        if (isBox)
            gameObject.Add<BoxCollider2D>().Size = Vector2.One;
        else
            gameObject.Add<CircleCollider2D>().Radius = 0.5f;
        gameObject.Add<Body2D>().GravityScale = 0;
        NPC ann = gameObject.Add<NPC>();
        ann.useRigidbody2DForMovement = true;
        ann.ignoreGravity = true;
        ann.doWallReduction = true;
        gameObject.IsActive = true;

        // The goal lies behind the wall. The wall's near side is at 3 - 0.5 = 2.5 and the body
        // reaches 0.5 from its centre, so it stops at 2.
        ann.MoveToPoint(new Vector3(6, 0, 0));
        run.Seconds(0.5f);
        Assert.Equal(1, ann.wallReductionFactor);
        run.Seconds(3);
        Assert.Equal(2, ann.Transform.Position.X, 0.05f);
        Assert.InRange(ann.wallReductionFactor, 0, 0.1f);
    }
}
