// Tags at the end of a branch on one line, which may be skipped.
VAR no = false
VAR yes = true
{ no: Skipped. # id 1 }
{ yes: Chosen. # id 2 }
Plain.
{ no: Skipped. # id 3 | Instead. # id 4 }
+ [{ no: Skipped. # id 5 }Offered. # id 6]
- -> END
//> run
