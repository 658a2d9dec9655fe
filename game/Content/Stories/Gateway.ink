// The game enters every section through here: it reads one line and then jumps, so the section's "->->" returns to the DONE.
// The second line only keeps ink from running ahead out of the tunnel.

=== Shared ===

= tunnel_gateway
-> waitInside ->
-> DONE

= waitInside
$nop()
$nop()
->->
